/*
 * The common header trigger that other account triggers set up through props. The selector options
 * go to the hook, which gives back the active account and the function that opens the selector;
 * the remaining props only decide what is drawn. Until the slot is ready a placeholder is shown
 * that can't be pressed. After that come picture, title, and a second line with either a notice or
 * the address.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Icon, listItemPressStyle, SizableText, Skeleton, XStack, YStack } from '@components/index'
import { AccountAvatar } from '@kit/components/AccountAvatar/AccountAvatar'
import { WalletAvatar } from '@kit/components/WalletAvatar/WalletAvatar'
import { useWalletName } from '@kit/hooks/useWalletName'
import type { ActiveAccountInfo } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import { getShortAddress } from './getShortAddress'
import { useAccountSelectorTrigger, type AccountSelectorTriggerOptions } from './useAccountSelectorTrigger'

type AccountSelectorTriggerBaseProps = AccountSelectorTriggerOptions & {
  /** In place of the account's own picture. */
  showWalletAvatar?: boolean
  showWalletName?: boolean
  hideAddress?: boolean
  /** Stands where the address would. */
  notice?: ReactNode
}

function AccountTitle({
  activeAccount: { wallet, accountName },
  showWalletName,
}: {
  activeAccount: ActiveAccountInfo
  showWalletName: boolean
}) {
  const intl = useIntl()
  const walletName = useWalletName(wallet)
  // An empty account name counts as no account too, hence `||`.
  const account = accountName || intl.formatMessage({ id: ETranslations.no_account })
  const names = showWalletName ? `${walletName} / ${account}` : account
  // Without a wallet its message replaces the whole title, even where an account name is at hand.
  return (
    <SizableText size="$bodyLgMedium" numberOfLines={1} userSelect="none">
      {wallet ? names : intl.formatMessage({ id: ETranslations.global_no_wallet })}
    </SizableText>
  )
}

function AccountAddress({ account }: ActiveAccountInfo) {
  const intl = useIntl()
  // Only a missing address becomes the message. `??` lets an empty one through, which stands for
  // an account that has no single address, and the check below then drops the line instead of
  // drawing a blank one.
  const address = getShortAddress(account) ?? intl.formatMessage({ id: ETranslations.wallet_no_address })
  if (!address) return null
  return (
    <SizableText size="$bodySm" color="$textSubdued" numberOfLines={1} userSelect="none">
      {address}
    </SizableText>
  )
}

/**
 * Has the same minimum height and gap as the loaded trigger, so that the header doesn't jump when
 * the account arrives.
 */
const LoadingTrigger = () => (
  <XStack alignItems="center" gap="$2" minHeight={44}>
    <Skeleton width="$8" height="$8" />
    <Skeleton.BodyLg />
  </XStack>
)

/** Shows a slot's account in a header, and opens the account selector. */
export function AccountSelectorTriggerBase({
  showWalletAvatar = false,
  showWalletName = true,
  hideAddress = false,
  notice,
  ...options
}: AccountSelectorTriggerBaseProps) {
  const { activeAccount, showAccountSelector } = useAccountSelectorTrigger(options)
  const { ready, wallet, account, indexedAccount } = activeAccount
  // Keeps "no wallet" from flashing up while the slot is still being read. The hook above has to
  // run before this return.
  if (!ready) return <LoadingTrigger />
  // Without a wallet the wallet avatar is used whatever the caller chose, and no address line is
  // drawn. A notice is shown in any case, even with `hideAddress`, while a false or empty one
  // gives way to the address.
  return (
    <XStack
      role="button"
      aria-haspopup="dialog"
      testID="AccountSelectorTriggerBase"
      alignItems="center"
      gap="$2"
      flexShrink={1}
      minWidth={0}
      minHeight={44}
      mx="$-1.5"
      px="$1.5"
      borderRadius="$2"
      {...listItemPressStyle}
      onPress={showAccountSelector}
    >
      {showWalletAvatar || !wallet ? (
        <WalletAvatar wallet={wallet} size="$8" />
      ) : (
        <AccountAvatar account={account} indexedAccount={indexedAccount} size="medium" />
      )}
      <YStack flexShrink={1} minWidth={0}>
        <AccountTitle activeAccount={activeAccount} showWalletName={showWalletName} />
        {notice || (wallet && !hideAddress && <AccountAddress {...activeAccount} />)}
      </YStack>
      <Icon name="ChevronDownSmallOutline" size="$5" color="$iconSubdued" flexShrink={0} />
    </XStack>
  )
}
