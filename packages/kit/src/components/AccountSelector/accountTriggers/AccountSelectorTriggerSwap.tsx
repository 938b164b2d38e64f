/*
 * The common trigger with editing allowed and no network tie.
 */
import { AccountSelectorTriggerBase } from './AccountSelectorTriggerBase'

export const AccountSelectorTriggerSwap = ({ num }: { num: number }) => (
  <AccountSelectorTriggerBase num={num} linkNetwork={false} editable />
)
