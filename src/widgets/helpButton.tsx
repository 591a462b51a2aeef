import { ClickSound } from './textButton';

/** At the right end of a footer: explains the page by its `showHelpPanel`. */
export const HelpButton = () => (
  <button
    frame="UI/round"
    name="showHelpPanel"
    onClick="showHelpPanel"
    pin={{ right: 26, centerY: 0 }}
    with={ClickSound}
  >
    <sprite frame="UI/question" />
  </button>
);
