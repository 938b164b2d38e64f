/*
 * Draws one row with an avatar, a name, a line of details and a checkbox. It holds no selection of
 * its own: isSelected comes in, and a change goes out through onSelect with the item's id. The
 * memo spares rows whose props stayed the same when another one is toggled.
 */
import { memo } from 'react'
import { useIntl } from 'react-intl'
import { Checkbox, listItemPressStyle, SizableText, XStack, YStack } from '@components/index'
import { AccountAvatar } from '@kit/components/AccountAvatar/AccountAvatar'
import { WalletAvatar } from '@kit/components/WalletAvatar/WalletAvatar'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { TransferAccount, TransferHDWallet } from '@shared/types/transferData'
import { countAccounts } from './countAccounts'

export type PreviewedItem = TransferHDWallet | TransferAccount

type PreviewItemProps = {
  item: PreviewedItem
  isSelected: boolean
  /**
   * Has to keep its identity between renders, or the memo has no effect; WalletList makes one
   * function per kind for this reason.
   */
  onSelect: (id: string, isSelected: boolean) => void
}

/** A received wallet or account, to be taken or left. */
export const PreviewItem = memo(function PreviewItem({ item, isSelected, onSelect }: PreviewItemProps) {
  const { formatMessage } = useIntl()
  // This key alone tells the two types apart, so an account type that gained an accounts property
  // would be drawn as a wallet.
  const isWallet = 'accounts' in item
  // A wallet with two indexed accounts on ten networks each shows 2, not 20.
  const details = isWallet
    ? formatMessage({ id: ETranslations.global_number_accounts }, { number: countAccounts(item) })
    : accountHelpers.shortenAddress({ address: item.address })
  return (
    <Checkbox
      alignSelf="stretch"
      alignItems="center"
      flexDirection="row-reverse"
      justifyContent="space-between"
      mx="$2"
      px="$3"
      borderRadius="$3"
      {...listItemPressStyle}
      value={isSelected}
      onChange={(isChosen) => onSelect(item.id, isChosen)}
      label={
        <XStack alignItems="center" gap="$3">
          {isWallet ? <WalletAvatar wallet={item} /> : <AccountAvatar address={item.address} />}
          <YStack flexShrink={1}>
            <SizableText size="$bodyLgMedium" overflowWrap="anywhere">
              {item.name}
            </SizableText>
            <SizableText size="$bodyMd" color="$textSubdued">
              {details}
            </SizableText>
          </YStack>
        </XStack>
      }
    />
  )
})
