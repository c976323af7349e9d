import { platformComponentProvider } from '@/components/platform/platformComponentProvider';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import type { PlatformComponents } from '@/quarl/platform/PlatformComponents';

type PropsOf<Name extends keyof PlatformComponents> = React.ComponentProps<NonNullable<PlatformComponents[Name]>>;

afterEach(() => engineComponentFactory.setPlatformComponentProvider(platformComponentProvider));

/**
 * Plays a platform whose component of this name uses all that it is given; ours may use only some, or be missing.
 * Pass `install` to `drawDocument`. `props` are those of the last drawing.
 */
export function recordPlatformProps<Name extends keyof PlatformComponents>(name: Name) {
  const Component = jest.fn((_props: PropsOf<Name>) => null);
  return {
    Component,
    install: () =>
      engineComponentFactory.setPlatformComponentProvider({ ...platformComponentProvider, [name]: Component }),
    get props() {
      return Component.mock.lastCall![0];
    },
  };
}
