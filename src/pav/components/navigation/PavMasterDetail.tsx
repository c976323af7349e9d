/*
 * Picks one of two forms by `isScreenWide` and hands it all the props. The wide form puts the
 * master beside a content switcher holding an element for each view; the narrow one moves between
 * list and detail through a transition. Neither stores the current name: a choice in the master
 * goes to `onCurrentViewNameChange`, and the display follows once the owner passes the name back.
 */
import { Component, createRef, type JSXElementConstructor } from 'react';
import { Text, View, type ViewProps } from 'react-native';
import { pavMasterDetailCore } from '../../core/logic/navigation';
import { fillParent, type StyleContext, type Styled } from '../base/styling';
import { themeNamed } from '../themes';
import { getExtraProps, type Declared, type WithExtra } from '../utilities';
import { PavContentSwitcher } from './PavContentSwitcher';
import { PavMaster } from './PavMaster';
import { PavTransition, type PageRequest } from './PavTransition';

/** What the master and every view are given: all the props of their container. */
export interface MasterDetailProps extends Styled {
  className?: string;
  currentViewName?: string;
  isScreenWide: boolean;
  masterComponent: JSXElementConstructor<MasterDetailProps & { viewNames: string[] }>;
  /** The wide form also calls it while no view is chosen: with the first name, or with none if there are no views. */
  onCurrentViewNameChange?: (viewName: string) => void;
  /** A component that is made anew for each drawing is mounted anew each time, and its fields lose the focus. */
  views: Record<string, JSXElementConstructor<MasterDetailProps>>;
}

type Props = WithExtra<MasterDetailProps, ViewProps>;

const defaultProps: Declared<MasterDetailProps> = {
  className: undefined,
  currentViewName: undefined,
  isScreenWide: false,
  masterComponent: PavMaster,
  onCurrentViewNameChange: undefined,
  style: undefined,
  views: { 'Placeholder View': () => <Text>Placeholder content</Text> },
};

/** A list of named views and the chosen one: side by side on a wide screen, one at a time on a narrow one. */
export class PavMasterDetail extends Component<Props> {
  static defaultProps = defaultProps;

  render() {
    const Form = this.getMasterDetailComponent();
    return <Form {...this.props} />;
  }

  /**
   * The forms are different component types, so a change of `isScreenWide` unmounts one and mounts
   * the other, and the views lose their state.
   */
  getMasterDetailComponent() {
    return this.props.isScreenWide ? PavMasterDetailDesktop : PavMasterDetailMobile;
  }
}

/**
 * Called as a function rather than rendered as a component, so it adds no level to the tree. The
 * names keep the key order of `views`, which is the order of the rows.
 */
const getMasterComponent = (props: Props) => <props.masterComponent {...props} viewNames={Object.keys(props.views)} />;

class PavMasterDetailDesktop extends Component<Props> {
  static defaultProps = defaultProps;

  readonly core = pavMasterDetailCore;

  componentDidMount() {
    this.askForView();
  }

  /**
   * Runs after each update, so an owner that redraws in answer but keeps an unknown name is asked
   * again. It has to take the name for the asking to stop.
   */
  componentDidUpdate() {
    this.askForView();
  }

  render() {
    const { currentViewName, style } = this.props;
    return (
      <View style={[getPavMasterDetailDesktopStyles().base, style]} {...getExtraProps(this)}>
        {getMasterComponent(this.props)}
        <PavContentSwitcher
          contentKey={currentViewName}
          contentMap={this.getContentMap()}
          fallbackContent={<Text>Unknown view name</Text>}
        />
      </View>
    );
  }

  /**
   * Each view gets the container's props unchanged, so a hidden one also sees the name of the view
   * that is chosen, not its own.
   */
  getContentMap() {
    const { props } = this;
    return Object.fromEntries(
      Object.entries(props.views).map(([name, Detail]) => [name, <Detail key={name} {...props} />]),
    );
  }

  /**
   * An absent name is looked up as an empty string. With the views Visual and About, both
   * undefined and 'constructor' fail the own-key test, and the owner is asked for the default.
   */
  private askForView() {
    const { currentViewName = '', onCurrentViewNameChange, views } = this.props;
    if (!Object.hasOwn(views, currentViewName)) onCurrentViewNameChange?.(this.core.getDefaultViewName(this)!);
  }
}

const getPavMasterDetailDesktopStyles = () => ({ base: { flex: 1, flexDirection: 'row' } }) as const;

interface Payload {
  currentViewName: string;
}

class PavMasterDetailMobile extends Component<Props> {
  static defaultProps = defaultProps;

  /**
   * The transition takes its initial payload at mount and on reset, so later names must be sent to
   * it through this ref.
   */
  private readonly transition = createRef<PavTransition<Payload>>();

  /**
   * Undefined and the empty string both mean the list, so going from one to the other starts no
   * slide. From the list to Visual, or from Visual to About, slides forward; from About to no name
   * slides back.
   */
  componentDidUpdate(before: Props) {
    const currentViewName = this.props.currentViewName || '';
    if (currentViewName === (before.currentViewName || '')) return;
    if (currentViewName) this.transition.current?.goForward({ currentViewName });
    else this.transition.current?.goBack({ currentViewName });
  }

  render() {
    const { currentViewName, style } = this.props;
    const styles = getPavMasterDetailMobileStyles();
    return (
      <View style={[styles.base, style]} {...getExtraProps(this)}>
        <PavTransition
          ref={this.transition}
          getPage={this.getPage}
          initialPayload={{ currentViewName }}
          pageStyle={styles.page}
        />
      </View>
    );
  }

  /**
   * The name comes from the payload, not from the props. When a slide begins the props already
   * hold the new name, and the page that leaves must still be drawn with the old one.
   */
  readonly getPage = ({ payload: { currentViewName } }: PageRequest<Payload>) => (
    <View style={filling}>
      {currentViewName ? this.getDetailComponent(currentViewName) : getMasterComponent(this.props)}
    </View>
  );

  /**
   * A name that is not among the views gives an empty page, and this form does not ask the owner
   * for another.
   */
  getDetailComponent(name: string) {
    const { views } = this.props;
    const Detail = Object.hasOwn(views, name) ? views[name] : undefined;
    return Detail && <Detail {...this.props} currentViewName={name} />;
  }
}

const filling = { flex: 1 };

const getPavMasterDetailMobileStyles = ({ themeName }: StyleContext = {}) => ({
  base: { ...fillParent, ...filling },
  page: { ...filling, backgroundColor: themeNamed(themeName).backgroundColor },
});
