/*
 * Opens a value as a web page, and takes it for an http address where it names no scheme of its
 * own.
 */
import { ActionIcon, type ActionIconProps } from './ActionIcon';

export function WebActionIcon(props: ActionIconProps) {
  return <ActionIcon {...props} iconName="web" label="Open web page" toAddress={toWebAddress} />;
}

function toWebAddress(value: string) {
  const address = value.trim();
  if (!address) return undefined;
  if (hostWithPort.test(address) || !scheme.test(address)) return `http://${address.replace(/^\/\//, '')}`;
  return address.replace(/^(https?:)\/*/i, '$1//');
}

const scheme = /^[a-z][a-z\d+.-]*:/i;
/**
 * Without this, "pump7:8080/x" would pass for an address with the scheme "pump7:". A number after
 * tel: or sms: is not a port, so those two are left out.
 */
const hostWithPort = /^(?!tel:|sms:)[^:/]+:\d+([/?#]|$)/i;
