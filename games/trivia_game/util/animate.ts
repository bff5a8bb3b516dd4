/** Runs one animation of the browser's own and holds its last frame. An animation that fails counts as ended. */
export async function animate(element: Element, end: Keyframe, duration: number, delay = 0): Promise<void> {
  try {
    await element.animate([end], { duration, delay, easing: 'ease-in-out', fill: 'forwards' }).finished;
  } catch (error) {
    console.log(error);
  }
}
