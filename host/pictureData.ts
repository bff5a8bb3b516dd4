/** Where one of the host's own pictures is served. */
export const pictureAddress = (name: string): string => `/host/assets/${name}.png`;

/** One of the host's own pictures as base64 text without prefix. */
export async function pictureData(name: string): Promise<string> {
  const response = await fetch(pictureAddress(name));
  if (!response.ok) throw new Error(`There is no picture "${name}"`);
  const blob = await response.blob();
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).split(',')[1]);
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(blob);
  });
}
