import { Button, SizableText, YStack } from '@components/index'
import { Layout } from '@components/gallery/Layout'
import {
  ProviderJotaiContextDemo,
  useDemoComputedAtom,
  useDemoJotaiActions,
  useDemoProfileById,
} from '@kit/states/jotai/contexts/demo'

function Profile() {
  const [text] = useDemoComputedAtom()
  const first = useDemoProfileById(1)
  const { updateProfile, sayHello } = useDemoJotaiActions()
  return (
    <YStack gap="$3">
      <SizableText>{text}</SizableText>
      <SizableText>1: {first?.name}</SizableText>
      <Button onPress={() => updateProfile({ name: 'CC', id: 1 })}>updateProfile CC</Button>
      <Button onPress={() => sayHello('hello')}>sayHello</Button>
    </YStack>
  )
}

const Demo = () => (
  <ProviderJotaiContextDemo>
    <Profile />
  </ProviderJotaiContextDemo>
)

const JotaiContextGallery = () => (
  <Layout
    componentName="JotaiContext"
    getFilePath={() => 'packages/kit/src/gallery/stories/JotaiContext.tsx'}
    description="A store of its own for each screen"
    elements={[
      { title: 'One store', element: Demo },
      { title: 'Another store', element: Demo },
    ]}
  />
)

export default JotaiContextGallery
