/*
 * The common trigger without a network tie, naming the wallet only on wider screens.
 */
import { useMedia } from '@components/index'
import { AccountSelectorTriggerBase } from './AccountSelectorTriggerBase'

export const AccountSelectorTriggerRewardCenter = ({ num }: { num: number }) => (
  <AccountSelectorTriggerBase num={num} linkNetwork={false} showWalletName={useMedia().gtMd} />
)
