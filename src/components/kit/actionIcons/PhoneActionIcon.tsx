import { ActionIcon, type ActionIconProps } from './ActionIcon';

export function PhoneActionIcon(props: ActionIconProps) {
  return <ActionIcon {...props} iconName="phone" label="Call" toAddress={toPhoneAddress} />;
}

/** Digits, "+" and pauses only: "*" and "#" would make it a command to the phone. An extension is dialled after a pause. */
function toPhoneAddress(value: string) {
  if (!/\d/.test(value)) return undefined;
  const withPauses = value.replace(/(\d)([^\d,;]+)(?=\d)/g, (_, digit: string, gap: string) => digit + toPause(gap));
  return `tel:${withPauses.replace(/[^\d+,;]/g, '')}`;
}

const toPause = (gap: string) => (/[\p{L}#]/u.test(gap) ? ',' : gap);
