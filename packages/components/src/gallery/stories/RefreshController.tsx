import { useState } from 'react'
import { ScrollView } from '../../list/ScrollView'
import { RefreshControl } from '../../page/RefreshControl'
import { SizableText } from '../../primitives/SizableText'
import { Stack } from '../../primitives/stacks'
import { Layout } from '../Layout'

function Demo() {
  const [isRefreshing, setIsRefreshing] = useState(false)
  const refresh = () => {
    setIsRefreshing(true)
    setTimeout(() => setIsRefreshing(false), 2000)
  }
  return (
    <ScrollView
      height={200}
      refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={refresh} />}
    >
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
