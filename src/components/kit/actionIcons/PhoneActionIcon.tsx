import { ActionIcon, type ActionIconProps } from './ActionIcon';

export function PhoneActionIcon(props: ActionIconProps) {
  return <ActionIcon {...props} iconName="phone" label="Call" toAddress={toPhoneAddress} />;
}

/** Digits, "+" and pauses only: "*" and "#" would make it a command to the phone. */
const toPhoneAddress = (value: string) => (/\d/.test(value) ? `tel:${value.replace(/[^\d+,;]/g, '')}` : undefined);
