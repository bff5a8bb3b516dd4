/** A land's picture as base64 text without prefix. */
export async function pictureData(landId: string, picture: string): Promise<string> {
  const response = await fetch(`/host/assets/trivia/${landId}/${picture}.png`);
  // fetch also resolves for a 404, so the status has to be checked here.
  if (!response.ok) throw new Error(`There is no picture "${picture}" of ${landId}`);
  const blob = await response.blob();
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    // The reader gives `data:<type>;base64,<text>`. Base64 has no comma, so the second part is the
    // whole text.
    reader.onload = () => resolve(String(reader.result).split(',')[1]);
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(blob);
  });
}
