const SIZE_PX = 160;

/** The app user's picture, a PNG as base64 text without prefix: the first letter of the name on a disc. */
export function avatar(name: string): string {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = SIZE_PX;
  const context = canvas.getContext('2d');
  if (!context) return '';
  context.fillStyle = '#4b3fb5';
  context.arc(SIZE_PX / 2, SIZE_PX / 2, SIZE_PX / 2, 0, 2 * Math.PI);
  context.fill();
  context.fillStyle = '#ffffff';
  context.font = `600 ${SIZE_PX / 2}px system-ui, sans-serif`;
  context.textAlign = 'center';
  context.textBaseline = 'middle';
  context.fillText([...name][0]?.toUpperCase() ?? '', SIZE_PX / 2, SIZE_PX * 0.53);
  return canvas.toDataURL('image/png').split(',')[1];
}
