/** Where screens, list cells and scenes are found: in the files that bear their names. Each loads when it is first needed. */
import { prefabs } from './engine';

prefabs.addFiles(import.meta.glob(['./*/**/*.tsx', '!./engine/**', '!./**/*.test.tsx']));
