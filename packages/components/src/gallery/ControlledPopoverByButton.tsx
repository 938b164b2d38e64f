/*
 * Shows a popover whose open state lives in the component that renders it. The trigger sets the
 * state to true, the button in the content sets it to false, and changes that Popover reports
 * itself arrive through onOpenChange, so the three paths share one boolean.
 */
import { useState } from 'react'
import { Button } from '../button/Button'
import { Popover } from '../popover/Popover'
import { SizableText } from '../primitives/SizableText'
import { YStack } from '../primitives/stacks'

export const PopoverFiller = ({ onPress }: { onPress?: () => unknown }) => (
  <YStack p="$5" pt="$1" gap="$4">
    <SizableText>
      Lorem ipsum dolor sit amet consectetur adipisicing elit sed do eiusmod tempor incididunt ut labore
      magna.
    </SizableText>
    <Button variant="primary" onPress={onPress}>
      Button
    </Button>
  </YStack>
)

/** Holds by itself whether it is open. */
export function ControlledPopoverByButton({ trackID }: { trackID?: string }) {
  const [isOpen, setIsOpen] = useState(false)
  return (
    <Popover
      trackID={trackID}
      title="Popover Demo"
      open={isOpen}
      onOpenChange={setIsOpen}
      renderTrigger={<Button onPress={() => setIsOpen(true)}>Open</Button>}
      renderContent={<PopoverFiller onPress={() => setIsOpen(false)} />}
    />
  )
}
