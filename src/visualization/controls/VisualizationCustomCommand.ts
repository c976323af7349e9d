/** An entry that the owner adds to the main menu. */
export class VisualizationCustomCommand {
  constructor(
    public id?: string,
    public text?: string,
    public icon?: string,
    public isSelected?: boolean,
    public isDisabled?: boolean,
    public onSelect?: () => void,
  ) {}
}
