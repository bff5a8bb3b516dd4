/** The codes of the keys that type nothing. Their value is their label; the delete key has a picture instead. */
export const SpecialChar = {
  DELETE: '',
  CANCEL: 'CANCEL',
  SUBMIT: 'OK',
} as const;
