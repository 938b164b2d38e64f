/*
 * Draws one wallet as a pressable tile, with its avatar above its name. The tile keeps no state of
 * its own: the parent decides through isFocused whether it is highlighted, and hears of a press
 * through onPress. A press therefore changes nothing here until the parent passes a new isFocused.
 */
import { listItemPressStyle, SizableText, YStack, type StackProps } from '@components/index'
import { WalletAvatar } from '@kit/components/WalletAvatar/WalletAvatar'
import { useWalletName } from '@kit/hooks/useWalletName'
import type { RefilledWallet } from '@shared/types/refilledRecords'

type WalletListItemProps = Pick<StackProps, 'onPress'> & { wallet: RefilledWallet; isFocused: boolean }

export function WalletListItem({ wallet, isFocused, onPress }: WalletListItemProps) {
  // The text comes from this hook and not from wallet.name, so a change to how names are shown
  // belongs there.
  const name = useWalletName(wallet)
  return (
    <YStack
      role="button"
      aria-pressed={isFocused}
      alignItems="center"
      gap="$1"
      p="$1.5"
      borderRadius="$3"
      // Where they stand side by side, a long name would push the others out of sight.
      maxWidth={76}
      {...listItemPressStyle}
      bg={isFocused ? '$bgStrongActive' : undefined}
      onPress={onPress}
    >
      <WalletAvatar wallet={wallet} />
      <SizableText
        size="$bodySm"
        color={isFocused ? '$text' : '$textSubdued'}
        textAlign="center"
        numberOfLines={1}
        maxWidth="100%"
        userSelect="none"
      >
        {name}
      </SizableText>
    </YStack>
  )
}
