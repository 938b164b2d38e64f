/*
 * Gathers what opens above the page: popovers, action lists, tooltips and toasts, each with its
 * own trigger. The menus show three ways to supply entries: a flat list, separate sections and an
 * asynchronous lookup. The second row is itself pressable and has a menu inside it, with a counter
 * that makes presses on the row visible. That counter is the only state held here.
 */
import { useState } from 'react'
import { wait } from '@shared/helpers/timingHelpers'
import { ActionList } from '../../actionList/ActionList'
import { InteractiveIcon } from '../../actions/InteractiveIcon'
import { Tooltip } from '../../actions/Tooltip'
import { Button } from '../../button/Button'
import { IconButton } from '../../button/IconButton'
import { Popover } from '../../popover/Popover'
import { usePopoverContext } from '../../popover/PopoverContext'
import { SizableText } from '../../primitives/SizableText'
import { XStack, YStack } from '../../primitives/stacks'
import { Toast } from '../../toast/Toast'

/**
 * Used by both the Account menu and the row's menu. The entries cover three cases: one with a
 * handler that shows a toast, one without a handler, and one disabled. `as const` keeps the icon
 * names as literals, as a plain array would widen them to `string`.
 */
const actions = [
  { icon: 'Copy3Outline', label: 'Copy address', onPress: () => Toast.success({ title: 'Copied' }) },
  { icon: 'PencilOutline', label: 'Rename' },
  { icon: 'ShareOutline', label: 'Share', disabled: true },
] as const

/**
 * Kept apart from `actions` so that the Account menu can show it as a section of its own, while
 * the row's menu leaves it out.
 */
const removal = [{ icon: 'DeleteOutline', label: 'Remove', destructive: true }] as const

/**
 * Waits 1.5 seconds to imitate a device search, then resolves to a rendered item instead of a data
 * entry. Because it builds the item itself, it must pass on the close callback it was given, so
 * that the item has a way to close the list.
 */
async function lookUp({ handleActionListClose }: { handleActionListClose: () => void }) {
  await wait(1500)
  return <ActionList.Item icon="BluetoothOutline" label="My device" onClose={handleActionListClose} />
}

/**
 * Reads `closePopover` from context, so it has to be rendered inside a popover. That spares the
 * popover below from passing the function in.
 */
function Explanation() {
  const { closePopover } = usePopoverContext()
  return (
    <YStack p="$5" pt="$1" gap="$4">
      <SizableText size="$bodyLg" color="$textSubdued">
        The network takes a fee for each transaction. It goes to those who keep the network running, not to
        us.
      </SizableText>
      <Button size="large" onPress={closePopover}>
        Got it
      </Button>
    </YStack>
  )
}

export default function OverlaysStory() {
  // Counts presses on the row and appears in its text, which reveals whether a press reached the
  // row or not.
  const [presses, setPresses] = useState(0)
  return (
    <YStack gap="$5">
      <XStack gap="$2.5" flexWrap="wrap" alignItems="center">
        <Popover
          title="Network fee"
          renderTrigger={<Button>Popover</Button>}
          renderContent={<Explanation />}
          placement="bottom-start"
        />
        <ActionList
          title="Account 1"
          renderTrigger={<Button>Actions</Button>}
          sections={[{ items: actions }, { items: removal }]}
        />
        <ActionList title="Devices" renderTrigger={<Button>Looked up</Button>} renderItemsAsync={lookUp} />
        <Popover.Tooltip title="Balance" tooltip="What you could sell your tokens for now." />
        <Tooltip renderTrigger={<InteractiveIcon icon="Copy3Outline" title="Copy" />} renderContent="Copy" />
      </XStack>
      <XStack
        alignItems="center"
        gap="$3"
        p="$4"
        borderRadius="$3"
        bg="$bgSubdued"
        hoverStyle={{ bg: '$bgHover' }}
        testID="row"
        onPress={() => setPresses(presses + 1)}
      >
        <SizableText flex={1}>A row, pressed {presses} times</SizableText>
        <ActionList
          title="Row"
          renderTrigger={<IconButton icon="DotHorOutline" title="More" variant="tertiary" />}
          items={actions}
        />
      </XStack>
    </YStack>
  )
}
