import { Icon, useClipboard, YStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import type { BtcAddress } from './loadBtcAddresses'

/** Copies its address. */
export function BtcAddressRow({ item: { address, amount }, symbol }: { item: BtcAddress; symbol?: string }) {
  const { copyText } = useClipboard()
  return (
    <ListItem
      role="button"
      onPress={() => copyText(address)}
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
