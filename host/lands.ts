/** The lands that the quiz has questions about. */
export const LANDS = [
  { id: 'oddmere', name: 'Oddmere' },
  { id: 'kovarra-station', name: 'Kovarra Station' },
  { id: 'brackwell-fair', name: 'Brackwell Fair' },
] as const;

export const landOf = (id: string) => LANDS.find((land) => land.id === id) ?? LANDS[0];
