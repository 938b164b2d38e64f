import { usePopoverContext, YStack } from '@components/index'
import { DAppAccountListItem } from '@kit/views/DAppConnection/accounts'

/** Each account that the site has, to be changed. */
export function AccountSelectorPopoverContent({ slots }: { slots: readonly number[] }) {
  const { closePopover } = usePopoverContext()
  return (
    <YStack gap="$3" p="$5" pt="$2">
      {slots.map((num) => (
        <DAppAccountListItem key={num} num={num} beforeShowTrigger={closePopover} />
      ))}
    </YStack>
  )
}
