/** The pictures that every land has. */
export const PICTURES = ['bg', 'logo', 'bg_graphics', 'ribbon', 'stars', 'question_bg', 'dyk'] as const;

/** The colours of each land's quiz, and the heights of its home card's pictures. */
export const looks = {
  oddmere: {
    backgroundColor: '#5f3719',
    strokeColor: '#f5cc6c',
    remainingStrokeColor: '#a9794b',
    logoHeight: '64px',
    graphicsHeight: '440px',
  },
  'kovarra-station': {
    backgroundColor: '#1a2a63',
    strokeColor: '#ffc05a',
    remainingStrokeColor: '#4467b0',
    logoHeight: '64px',
    graphicsHeight: '440px',
  },
  'brackwell-fair': {
    backgroundColor: '#a01a3c',
    strokeColor: '#ffc222',
    remainingStrokeColor: '#d9647c',
    logoHeight: '64px',
    graphicsHeight: '440px',
  },
} as const;
