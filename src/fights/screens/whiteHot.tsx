import { Animation, type Clip, Component, prefab, use } from '../../engine';

/** Swells twice as it comes, then glows on. */
const clips: Record<string, Clip> = {
  whiteHotShow: {
    seconds: 1,
    tracks: {
      '': {
        opacity: [
          [0, 0],
          [0.3, 255, 'quadOut'],
          [0.6, 90],
          [1, 200, 'smooth'],
        ],
      },
    },
    marks: [{ at: 1, call: 'aniOver' }],
  },
  whiteHotLoop: {
    seconds: 2,
    loop: true,
    tracks: {
      '': {
        opacity: [
          [0, 200],
          [1, 110, 'smooth'],
          [2, 200, 'smooth'],
        ],
      },
    },
  },
};

/** The glow around an arena fight that has lasted too long. */
export class whiteHot extends Component {
  animation!: Animation;

  startAni(): void {
    this.animation.play('whiteHotShow');
  }

  /** The glow has come. */
  aniOver(): void {
    this.animation.play('whiteHotLoop');
  }

  stopAni(): void {
    this.animation.stop();
  }
}

prefab(whiteHot, <sprite frame="effect/whiteHot" with={use(Animation, { bind: 'animation', clips })} pin="fill" />);
