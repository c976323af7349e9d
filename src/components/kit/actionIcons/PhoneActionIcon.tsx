import { ActionIcon, type ActionIconProps } from './ActionIcon';

export function PhoneActionIcon(props: ActionIconProps) {
  return <ActionIcon {...props} iconName="phone" label="Call" toAddress={toPhoneAddress} />;
}

/** Digits, "+" and pauses only: "*" and "#" would make it a command to the phone. An extension is dialled after a pause. */
function toPhoneAddress(value: string) {
  if (!/\d/.test(value)) return undefined;
  return `tel:${value.replace(/(?<=\d)[^\d,;]+(?=\d)/g, toPause).replace(/[^\d+,;]/g, '')}`;
}

const toPause = (gap: string) => (/[\p{L}#]/u.test(gap) ? ',' : gap);
