/** Puts `MockOrblyAPI` in the host's place. It is fetched only here, so that a game on a phone never loads it. */
export async function useDesktopHost(): Promise<void> {
  const { MockOrblyAPI } = await import('corvail-common/orbly/api/MockOrblyAPI');
  MockOrblyAPI.init();
}
