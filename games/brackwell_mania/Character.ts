export const Character = {
  CORLIN: 'CORLIN',
  ZORBO: 'ZORBO',
  GRUMBO: 'GRUMBO',
  PORCELL: 'PORCELL',
  MARIBET: 'MARIBET',
  KOMMO: 'KOMMO',
  TAVVI: 'TAVVI',
  /** The villain, and the same once caught. */
  GRUBBET: 'GRUBBET',
  GRUBBET_FOUND: 'GRUBBET-FOUND',
} as const;
