/** Hands a picture of the game's to the person as a download. */
export function savePicture(address?: string): void {
  if (!address) return;
  const link = document.createElement('a');
  link.href = address;
  link.download = 'queue-photo.jpg';
  link.click();
}
