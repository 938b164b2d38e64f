import { useState } from 'react'
import { Button } from '../../button/Button'
import { Popover } from '../../popover/Popover'
import { usePopoverContext } from '../../popover/PopoverContext'
import { SizableText } from '../../primitives/SizableText'
import { YStack } from '../../primitives/stacks'
import { Layout } from '../Layout'

const Filler = ({ onPress }: { onPress?: () => unknown }) => (
  <YStack p="$5" pt="$1" gap="$4">
    <SizableText>
      Lorem ipsum dolor sit amet consectetur adipisicing elit sed do eiusmod tempor incididunt ut labore.
    </SizableText>
    <Button variant="primary" onPress={onPress}>
      Button
    </Button>
  </YStack>
)

function PopoverDemo() {
  const [isOpen, setIsOpen] = useState(false)
  return (
    <Popover
      trackID="popover-demo"
      title="Popover Demo"
      open={isOpen}
      onOpenChange={setIsOpen}
      renderTrigger={<Button onPress={() => setIsOpen(true)}>Open</Button>}
      renderContent={<Filler onPress={() => setIsOpen(false)} />}
    />
  )
}

function StableTestContent() {
  const [mountTime] = useState(() => new Date().toLocaleTimeString())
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

function Content() {
  const { closePopover } = usePopoverContext()
  return <Filler onPress={closePopover} />
}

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
              renderContent={({ closePopover }) => <Filler onPress={closePopover} />}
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
