/*
 * Shows the ways to fill and open an ActionList: with items, with sections, with items looked up
 * asynchronously, and by a function call without a trigger. Most variants draw on the same shared
 * entries, so they differ in how the list is built. closing and later contrast a plain handler
 * with an async one that resolves to a boolean.
 */
import { useState } from 'react'
import { wait } from '@shared/helpers/timingHelpers'
import { ActionList } from '../../actionList/ActionList'
import type { ActionListItemProps } from '../../actionList/ActionListItem'
import { Button } from '../../button/Button'
import { IconButton } from '../../button/IconButton'
import { Dialog } from '../../dialog/Dialog'
import { shortcutsKeys } from '../../hooks/shortcutsKeys'
import { SizableText } from '../../primitives/SizableText'
import { XStack } from '../../primitives/stacks'
import { Toast } from '../../toast/Toast'
import { Layout } from '../Layout'

/**
 * as const keeps the icon names as literal types instead of widening them to string. The three
 * entries cover an action with a handler, one without, and a disabled one.
 */
const actions = [
  { icon: 'Copy3Outline', label: 'Copy address', onPress: () => Toast.success({ title: 'Copied' }) },
  { icon: 'PencilOutline', label: 'Rename' },
  { icon: 'ShareOutline', label: 'Share', disabled: true },
] as const

const removal = [{ icon: 'DeleteOutline', label: 'Remove', destructive: true }] as const

const icon = 'PlaceholderOutline'
const closing: ActionListItemProps = { icon, label: 'just close it', onPress: () => undefined }

/**
 * Waits a second, shows the word, then resolves to answer: later('fail', false) is labelled async
 * action(fail), alerts fail and yields false. The alert blocks, so the answer comes after it is
 * dismissed.
 */
const later = (word: string, answer: boolean): ActionListItemProps => ({
  icon,
  label: `async action(${word})`,
  onPress: async () => {
    await wait(1000)
    window.alert(word)
    return answer
  },
})

/**
 * The wait of 1.5 seconds imitates a slow lookup. The item is a ready element instead of an entry
 * in items, so the close function is passed to it by hand.
 */
async function lookUp({ handleActionListClose }: { handleActionListClose: () => void }) {
  await wait(1500)
  return <ActionList.Item icon="BluetoothOutline" label="My device" onClose={handleActionListClose} />
}

/**
 * Puts a menu inside a pressable row. The count makes it visible whether a press on the menu's
 * button reaches the row as well.
 */
function Row() {
  const [presses, setPresses] = useState(0)
  return (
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
  )
}

const Placements = () => (
  <XStack gap="$2.5" flexWrap="wrap">
    {(['bottom-start', 'bottom-end', 'top-start', 'top-end'] as const).map((placement) => (
      <ActionList
        key={placement}
        title={placement}
        placement={placement}
        renderTrigger={<Button>{placement}</Button>}
        items={actions}
      />
    ))}
  </XStack>
)

const Sections = () => (
  <>
    <ActionList
      title="Account 1"
      renderTrigger={<Button>Actions</Button>}
      sections={[{ items: actions }, { title: 'Danger zone', items: removal }]}
    />
    <ActionList title="Devices" renderTrigger={<Button>Looked up</Button>} renderItemsAsync={lookUp} />
  </>
)

/**
 * Spreads the shared entries and adds shortcutKeys to the copies, so the same entries stay without
 * shortcuts in showActions.
 */
const Shortcuts = () => (
  <ActionList
    trackID="action-list-shortcuts"
    title="Action List(Close demo)"
    renderTrigger={<Button>Action List</Button>}
    sections={[
      {
        items: [
          { ...closing, shortcutKeys: [shortcutsKeys.CmdOrCtrl, shortcutsKeys.Alt, 'k'] },
          { ...later('fail', false), shortcutKeys: [shortcutsKeys.CmdOrCtrl, 'o'] },
        ],
      },
    ]}
  />
)

/**
 * Hides the browser's own confirm within this module. It is the onPress of Action4, so here a
 * dialog opens from an action of the list.
 */
const confirm = () =>
  Dialog.show({
    title: 'Lorem ipsum',
    description: 'Lorem ipsum dolor sit amet consectetur. Nisi in arcu ultrices neque vel nec.',
    onConfirm: () => window.alert('confirmed'),
  })

/**
 * Needs no renderTrigger, so any handler can open the list; the story below calls it on a long
 * press.
 */
const showActions = () =>
  ActionList.show({
    title: 'Action List (function call)',
    sections: [
      { items: [closing, later('fail', false), later('success', true)] },
      { items: [{ icon, label: 'Action4', destructive: true, onPress: confirm }] },
    ],
  })

export default function ActionListGallery() {
  return (
    <Layout
      componentName="ActionList"
      getFilePath={() => 'packages/components/src/gallery/stories/ActionList.tsx'}
      elements={[
        { title: 'Simple', element: Row },
        { title: 'Placement', element: Placements },
        { title: 'Sections', element: Sections },
        { title: 'shortcuts', element: Shortcuts },
        {
          title: 'Long Press (function call)',
          element: <Button onLongPress={showActions}>Long Press</Button>,
        },
      ]}
    />
  )
}
