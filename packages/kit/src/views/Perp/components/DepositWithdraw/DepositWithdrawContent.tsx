/*
 * Switches between the deposit and the withdrawal form for one account, with the account shown
 * above them. Each form keeps its own typed amount, which is lost on a switch because the other
 * form is a different component.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { SegmentControl, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { DepositForm } from './DepositForm'
import { PerpsAccountAvatar } from './PerpsAccountAvatar'
import type { DepositWithdrawFormProps, SelectedPerpsAccount } from './SelectedPerpsAccount'
import { WithdrawForm } from './WithdrawForm'

export type DepositWithdrawAction = 'deposit' | 'withdraw'

/** Moves money into the trading account and out of it. */
export function DepositWithdrawContent({
  params: { actionType },
  selectedAccount,
  ...place
}: {
  params: { actionType: DepositWithdrawAction }
  selectedAccount: SelectedPerpsAccount
} & Omit<DepositWithdrawFormProps, 'account'>) {
  const { formatMessage } = useIntl()
  // The action asked for is only the starting point: a later change of the parameter doesn't move
  // the switch.
  const [mode, setMode] = useState(actionType)
  // Both forms take the same props. The account id is their key, so another account starts with a
  // fresh form.
  const Form = mode === 'deposit' ? DepositForm : WithdrawForm
  return (
    <YStack gap="$4">
      <SegmentControl
        fullWidth
        value={mode}
        onChange={setMode}
        options={[
          { value: 'deposit', label: formatMessage({ id: ETranslations.perp_trade_deposit }) },
          { value: 'withdraw', label: formatMessage({ id: ETranslations.perp_trade_withdraw }) },
        ]}
      />
      <PerpsAccountAvatar selectedAccount={selectedAccount} />
      <Form key={selectedAccount.accountId} account={selectedAccount} {...place} />
    </YStack>
  )
}
