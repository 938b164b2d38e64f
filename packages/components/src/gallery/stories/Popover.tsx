/*
 * Shows the ways to open and close a popover: controlled from outside, left to itself, and with
 * content that stays mounted while closed. The content can close its popover in two ways, through
 * the function handed to `renderContent` or through the popover context. A separate test uses a
 * mount time and a counter to make visible whether the content survived closing. The last entry is
 * the ready-made tooltip form.
 */
import { useState } from 'react'
import { Button } from '../../button/Button'
import { Popover } from '../../popover/Popover'
import { usePopoverContext } from '../../popover/PopoverContext'
import { SizableText } from '../../primitives/SizableText'
import { YStack } from '../../primitives/stacks'
import { ControlledPopoverByButton, PopoverFiller } from '../ControlledPopoverByButton'
import { Layout } from '../Layout'

/**
 * The open state is handled inside the shared `ControlledPopoverByButton`, so just the tracking id
 * is given here.
 */
const PopoverDemo = () => <ControlledPopoverByButton trackID="popover-demo" />

/**
 * Both values live in this component's state and so last exactly as long as it stays mounted.
 * After closing and reopening, an unchanged time and count mean the content was kept; a later time
 * with the count back at 1 means it was mounted anew.
 */
function StableTestContent() {
  // The initialiser runs once per mount, so later renders keep the first time.
  const [mountTime] = useState(() => new Date().toLocaleTimeString())
  // Starts at 1 for the first render and grows only with the button. Renders caused from outside
  // are not counted.
  const [renders, setRenders] = useState(1)
  return (
    <YStack p="$5" pt="$1" gap="$3">
      <SizableText size="$headingMd" color="$textCritical">
        Keep Children Mounted Test
      </SizableText>
      <SizableText>{`📊 Mount Time: ${mountTime}`}</SizableText>
      <SizableText>{`🔄 Render Count: ${renders}`}</SizableText>
      <SizableText size="$bodyMd" color="$textSubdued">
        If keepChildrenMounted works: mount time stays same, only render count increases
      </SizableText>
      <Button variant="primary" onPress={() => setRenders(renders + 1)}>
        Force Re-render
      </Button>
    </YStack>
  )
}

/**
 * The open state is held here: the trigger sets it to true, and the popover reports its own
 * changes, such as closing, through `onOpenChange`. Without that callback the state would stay
 * true after a request to close.
 */
function KeepChildrenMountedDemo() {
  const [isOpen, setIsOpen] = useState(false)
  return (
    <YStack gap="$3">
      <SizableText size="$bodyMd" color="$textSubdued">
        Test keepChildrenMounted: If working, mount time should never change. Check console for mount logs.
      </SizableText>
      <Popover
        trackID="popover-keep-children-mounted-demo"
        title="Keep Children Mounted Test"
        keepChildrenMounted
        open={isOpen}
        onOpenChange={setIsOpen}
        renderTrigger={<Button onPress={() => setIsOpen(true)}>Test keepChildrenMounted</Button>}
        renderContent={<StableTestContent />}
      />
    </YStack>
  )
}

/**
 * The hook must be called in a component below the popover, which is why this wrapper exists:
 * called in the gallery component, it would run outside the popover whose context it needs.
 */
function Content() {
  const { closePopover } = usePopoverContext()
  return <PopoverFiller onPress={closePopover} />
}

/**
 * The two uncontrolled popovers have the same title and button and differ in how the filler gets
 * `closePopover`: the first takes it as an argument of `renderContent`, the second passes an
 * element that reads it from context.
 */
export default function PopoverGallery() {
  return (
    <Layout
      componentName="Popover"
      getFilePath={() => 'packages/components/src/gallery/stories/Popover.tsx'}
      elements={[
        { title: 'Controlled', element: PopoverDemo },
        { title: 'keepChildrenMounted Test', element: KeepChildrenMountedDemo },
        {
          title: 'Uncontrolled',
          element: (
            <Popover
              trackID="popover-demo-uncontrolled"
              title="Popover Demo"
              renderTrigger={<Button>Uncontrolled Open</Button>}
              renderContent={({ closePopover }) => <PopoverFiller onPress={closePopover} />}
            />
          ),
        },
        {
          title: 'usePopoverContext',
          element: (
            <Popover
              trackID="popover-demo-usePopoverContext"
              title="Popover Demo"
              renderTrigger={<Button>Uncontrolled Open</Button>}
              renderContent={<Content />}
            />
          ),
        },
        {
          title: 'Popover.Tooltip',
          element: <Popover.Tooltip title="Balance" tooltip="What you could sell your tokens for now." />,
        },
      ]}
    />
  )
}
