/*
 * Draws one address of a Bitcoin account as a list row that acts as a button over its whole width.
 * The amount appears below the address only when there is one, so an unpaid address and one whose
 * amount couldn't be loaded look alike.
 */
import { Icon, useClipboard, YStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { getCopiedAddressText } from '@kit/utils/getCopiedAddressText'
import type { BtcAddress } from './loadBtcAddresses'

/** Copies its address. */
export function BtcAddressRow({
  accountId,
  item: { address, amount },
  symbol,
}: {
  /**
   * Serves only to choose the text that goes along with the copied address.
   */
  accountId: string
  item: BtcAddress
  /**
   * Undefined as long as the caller has no network; the amount is then formatted without a symbol.
   */
  symbol?: string
}) {
  const { copyText } = useClipboard()
  return (
    <ListItem
      role="button"
      onPress={() => copyText(address, getCopiedAddressText({ accountId }))}
      renderItemText={
        <YStack flex={1} gap="$0.5">
          <Address address={address} userSelect="none" />
          {amount && (
            <NumberSizeableTextWrapper
              hideValue
              formatter="balance"
              formatterOptions={{ tokenSymbol: symbol }}
              size="$bodyMd"
              color="$textSubdued"
            >
              {amount}
            </NumberSizeableTextWrapper>
          )}
        </YStack>
      }
    >
      <Icon name="Copy3Outline" size="$5" color="$iconSubdued" />
    </ListItem>
  )
}
