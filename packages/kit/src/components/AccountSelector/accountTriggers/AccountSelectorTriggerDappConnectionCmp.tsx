/*
 * Draws the row for the account that a site is connected with: picture, wallet and account name,
 * and address. It holds no state and gets the slot's data, the flags and the press handler as
 * props. The three parts share one bundle of slot data and each draws its own skeleton while
 * loading, so the row keeps its shape.
 */
import { useIntl } from 'react-intl'
import { Icon, listItemPressStyle, SizableText, Skeleton, Stack, XStack, YStack } from '@components/index'
import { AccountAvatar } from '@kit/components/AccountAvatar/AccountAvatar'
import { useWalletName } from '@kit/hooks/useWalletName'
import type { ActiveAccountInfo } from '@kit/states/jotai/contexts/accountSelector'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DappTriggerRowProps } from './DappTriggerProps'
import { getShortAddress } from './getShortAddress'

type SlotProps = Pick<ActiveAccountInfo, 'account' | 'wallet' | 'indexedAccount'> & { isLoading: boolean }

function InterAccountAvatar({ isLoading, account, indexedAccount }: SlotProps) {
  if (isLoading) return <Skeleton width="$8" height="$8" />
  // Compares with undefined on purpose. An empty string means a usable account without a single
  // address, such as one for all networks, and that still gets its picture; only a truly missing
  // address gets the crossed square.
  if (getShortAddress(account) === undefined) {
    return <Icon name="XSquareOutline" size="$8" color="$iconSubdued" />
  }
  return <AccountAvatar size="$8" account={account} indexedAccount={indexedAccount} />
}

const Name = ({ children }: { children: string }) => (
  <SizableText size="$bodyMdMedium" numberOfLines={1} flexShrink={1} maxWidth="$40" userSelect="none">
    {children}
  </SizableText>
)

function InterWalletAndAccountName({ isLoading, wallet, account }: SlotProps) {
  const intl = useIntl()
  const walletName = useWalletName(wallet)
  // Comes after the hooks, which have to run in both states.
  if (isLoading) return <Skeleton width={118} height={14} />
  // Wallet and account have their own fallback texts, so a wallet without an account reads
  // 'Savings/No account'. The parts may wrap onto two lines in a narrow row.
  return (
    <XStack flexWrap="wrap" columnGap="$1">
      <Name>{walletName || intl.formatMessage({ id: ETranslations.global_no_wallet })}</Name>
      <SizableText size="$bodyMdMedium" color="$textSubdued">
        /
      </SizableText>
      <Name>{account?.name ?? intl.formatMessage({ id: ETranslations.no_account })}</Name>
    </XStack>
  )
}

function InterAddressText({ isLoading, account }: SlotProps) {
  const intl = useIntl()
  // The site will see an address of one network, which isn't known yet.
  if (isLoading || accountHelpers.isAllNetworkMockAddress({ address: account?.address })) {
    // For an account of all networks this stays after loading has ended, as its placeholder
    // address is not one to show to people.
    return <Skeleton width={196} height={14} />
  }
  // The message is for a missing address only. An empty one, of a valid account that needs none,
  // leaves the line blank.
  return (
    <SizableText size="$bodyMd" color="$textSubdued" numberOfLines={1} userSelect="none">
      {getShortAddress(account) ?? intl.formatMessage({ id: ETranslations.wallet_no_address })}
    </SizableText>
  )
}

export function AccountSelectorTriggerDappConnectionCmp({
  account,
  wallet,
  indexedAccount,
  isLoading,
  triggerDisabled,
  handlePress,
  ...settings
}: SlotProps & DappTriggerRowProps) {
  // Bundled so that picture, name and address are drawn from the same data.
  const slot = { account, wallet, indexedAccount, isLoading }
  // The caller's settings can change the look, but `disabled` and `onPress` come after them and
  // can't be overridden. While disabled, the press style and the arrow are left out as well, so
  // the row doesn't look as if it could be pressed.
  return (
    <XStack
      role="button"
      alignItems="center"
      gap="$3"
      width="100%"
      px="$3"
      py="$2.5"
      bg="$bgApp"
      {...(!triggerDisabled && listItemPressStyle)}
      {...settings}
      disabled={triggerDisabled}
      onPress={handlePress}
    >
      {/* At 200% zoom the room is for the name: it tells which account the site gets. */}
      <Stack flexShrink={0} $xs={{ display: 'none' }}>
        <InterAccountAvatar {...slot} />
      </Stack>
      <YStack flex={1} minWidth={0} minHeight={42} justifyContent="center" gap="$0.5">
        <InterWalletAndAccountName {...slot} />
        <InterAddressText {...slot} />
      </YStack>
      {!triggerDisabled && <Icon name="ChevronGrabberVerOutline" size="$5" color="$iconSubdued" />}
    </XStack>
  )
}
