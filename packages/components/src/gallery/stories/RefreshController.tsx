/*
 * Attaches the refresh control from useDemoRefresh to a short scroll view, with scrolling turned
 * off on the surrounding Layout.
 */
import { ScrollView } from '../../list/ScrollView'
import { SizableText } from '../../primitives/SizableText'
import { Stack } from '../../primitives/stacks'
import { Layout } from '../Layout'
import { useDemoRefresh } from '../useDemoRefresh'

/**
 * The content is 250 high inside a 200 high view, which leaves 50 to scroll; the control must go
 * through the refreshControl prop, not in as a child.
 */
function Demo() {
  const refreshControl = useDemoRefresh()
  return (
    <ScrollView height={200} refreshControl={refreshControl}>
      <Stack height={250} alignItems="center" justifyContent="center">
        <SizableText textAlign="center">Pull down to see RefreshControl indicator</SizableText>
      </Stack>
    </ScrollView>
  )
}

const RefreshControllerGallery = () => (
  <Layout
    componentName="RefreshControl"
    getFilePath={() => 'packages/components/src/gallery/stories/RefreshController.tsx'}
    scrollEnabled={false}
    elements={[{ title: 'Default', element: Demo }]}
  />
)

export default RefreshControllerGallery
