import { ActionIcon, type ActionIconProps } from './ActionIcon';

export function EmailActionIcon(props: ActionIconProps) {
  return <ActionIcon {...props} iconName="email" label="Write an e-mail" toAddress={toMailAddress} />;
}

/**
 * The first address alone: what follows it could add recipients, a subject or a body. Half an emoji, as servers that cut
 * texts leave behind, ends it too: no address can hold one.
 */
function toMailAddress(value: string) {
  const words = value
    .replace(/^\s*mailto:/i, '')
    .split(/[\s,;<>?\ud800-\udfff]+/u)
    .filter(Boolean);
  const recipient = words.find((word) => word.includes('@')) ?? words[0];
  return recipient && `mailto:${encodeURIComponent(recipient).replace('%40', '@')}`;
}
