import { Component, EditBox, type Node, prefab } from '../engine';

/** Stands beside a password box and shows what was typed there, or hides it again. */
export class Eye extends Component {
  openEye!: Node;
  closeEye!: Node;
  paswordEditBox!: EditBox;

  override onLoad(): void {
    const boxes = this.node.parent!.children.map((child) => child.getComponent(EditBox));
    this.paswordEditBox = boxes.find((box) => box !== null)!;
    this.hidePassword();
  }

  showPassword(): void {
    this.setMasked(false);
  }

  hidePassword(): void {
    this.setMasked(true);
  }

  private setMasked(isMasked: boolean): void {
    this.paswordEditBox.masked = isMasked;
    this.openEye.active = !isMasked;
    this.closeEye.active = isMasked;
  }
}

prefab(
  Eye,
  <node width={64} height={72}>
    <node bind="openEye" name="openEye" width={64} height={72} reach={10} onClick="hidePassword">
      <sprite frame="UI/eyeOpen" />
    </node>
    <node bind="closeEye" name="closeEye" width={64} height={72} reach={10} onClick="showPassword">
      <sprite frame="UI/eyeClosed" />
    </node>
  </node>,
);
