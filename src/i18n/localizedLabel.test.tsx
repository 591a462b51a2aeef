import { expect, it } from 'vitest';
import { Component, instantiate, type Label, prefab } from '../engine';
import { labelKit } from './labelKit';
import './labels/translations';
import { localized } from './localizedLabel';

class ReturnButton extends Component {
  label!: Label;
}

it('shows the text of its key and changes with the language', () => {
  const node = instantiate(prefab(ReturnButton, <label bind="label" with={localized('other.return1')} />));
  const { label } = node.getComponent(ReturnButton)!;
  expect(label.text).toBe('返回');
  labelKit.init('en');
  labelKit.refresh();
  expect(label.text).toBe('Return');
  node.destroy();
  labelKit.init('zn');
  labelKit.refresh();
  expect(label.text).toBe('Return');
});
