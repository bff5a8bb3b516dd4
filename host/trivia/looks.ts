/** The pictures that every land has. */
export const PICTURES = ['bg', 'logo', 'bg_graphics', 'ribbon', 'stars', 'question_bg', 'dyk'] as const;

/** The colours of each land's quiz, and the heights of its home card's pictures. */
export const looks = {
  oddmere: {
    backgroundColor: '#0d4a5e',
    strokeColor: '#ffc94d',
    remainingStrokeColor: '#2f7a8f',
    logoHeight: '64px',
    graphicsHeight: '440px',
  },
  'kovarra-station': {
    backgroundColor: '#1d1f52',
    strokeColor: '#4fdcff',
    remainingStrokeColor: '#454a94',
    logoHeight: '64px',
    graphicsHeight: '440px',
  },
  'brackwell-fair': {
    backgroundColor: '#9c1f3b',
    strokeColor: '#ffd23f',
    remainingStrokeColor: '#c85a6e',
    logoHeight: '64px',
    graphicsHeight: '440px',
  },
} as const;
