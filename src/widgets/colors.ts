/** The colours of texts, by what they stand on. */
export const colors = {
  /** On parchment: texts, what matters less, and what warns */
  ink: '#42362C',
  faded: '#8A5A2E',
  red: '#B23A2A',
  /** On wood and on buttons */
  cream: '#FFF4DC',
  gold: '#FFD88A',
  /** Around those that stand on a picture */
  rim: '#21160F',
} as const;
