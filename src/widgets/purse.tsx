import { CURRENCY_ID } from '../core/constants';
import { EventType, eventMgr } from '../core/eventMgr';
import { dataMgr } from '../core/store/dataMgr';
import { toolMgr } from '../core/toolMgr';
import { Component, Label, type NodeAttributes, type Tags, use } from '../engine';
import { onWood } from './captions';

/** Keeps a label at how many of a prop the player has. */
class PropCount extends Component {
  prop = 0;

  override onLoad(): void {
    eventMgr.addEvent(EventType.Asserts, 'refreshAsserts', this.refresh);
    this.refresh();
  }

  override onDestroy(): void {
    eventMgr.removeEvent(EventType.Asserts, 'refreshAsserts', this.refresh);
  }

  private readonly refresh = (): void => {
    const count = toolMgr.fixNum(dataMgr.getPropNumById(this.prop));
    const isVigour = this.prop === CURRENCY_ID.VIGOUR;
    this.getComponent(Label)!.text = isVigour ? `${count}/${dataMgr.getMaxPower()}` : count;
  };
}

/** One currency in a bar: its picture and how much of it the player has. */
export const Purse = ({ prop, width = 150, ...rest }: NodeAttributes & { prop: number }) => (
  <sprite frame="UI/purse" width={width} height={46} {...rest}>
    <sprite frame={`prop/${prop}`} width={36} height={36} pin={{ left: 10, centerY: 0 }} />
    <label
      {...onWood.text}
      width={width - 64}
      height={40}
      overflow="shrink"
      pin={{ left: 50, centerY: 0 }}
      with={use(PropCount, { prop })}
    />
  </sprite>
);

/** What the player may spend on a page, in its upper right corner */
export const Purses = ({ props, ...rest }: Omit<Tags['row'], 'children'> & { props: number[] }) => (
  <row gap={14} pin={{ right: 24, top: 31 }} {...rest}>
    {props.map((prop) => (
      <Purse prop={prop} />
    ))}
  </row>
);
