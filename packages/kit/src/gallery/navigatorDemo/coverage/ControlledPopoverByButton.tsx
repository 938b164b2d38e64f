/*
 * Opens and closes a popover from state held here instead of leaving that to the popover.
 */
import { useState } from 'react'
import { Button, Popover, SizableText, YStack } from '@components/index'

export function ControlledPopoverByButton() {
  // Three places write it: the trigger and the button inside, which set it outright, and the
  // popover, which reports its own changes through onOpenChange.
  const [isOpen, setIsOpen] = useState(false)
  return (
    <Popover
      title="Popover Demo"
      open={isOpen}
      onOpenChange={setIsOpen}
      renderTrigger={<Button onPress={() => setIsOpen(true)}>Open</Button>}
      renderContent={
        <YStack p="$5" pt="$1" gap="$4">
          <SizableText>
            Lorem ipsum dolor sit amet consectetur adipisicing elit sed do eiusmod tempor incididunt ut
            labore.
          </SizableText>
          <Button variant="primary" onPress={() => setIsOpen(false)}>
            Button
          </Button>
        </YStack>
      }
    />
  )
}
