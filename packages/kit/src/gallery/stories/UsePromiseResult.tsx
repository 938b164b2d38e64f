/*
 * Shows a number that grows with each fetch: the hook is asked to poll every 1500 ms, and the page
 * prints its latest result.
 */
import { Layout } from '@components/gallery/Layout'
import { SizableText } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'

/** Goes on when the page is opened again. */
let count = 1

async function fetchResult() {
  // Raised before it is returned, so the first fetch gives 2.
  count += 1
  return count
}

function Native() {
  const { result } = usePromiseResult(fetchResult, [], { pollingInterval: 1500, initResult: 0 })
  return <SizableText>{result}</SizableText>
}

export default function UsePromiseResultGallery() {
  return (
    <Layout
      componentName="UsePromiseResult"
      getFilePath={() => 'packages/kit/src/gallery/stories/UsePromiseResult.tsx'}
      elements={[{ title: 'Native', element: Native }]}
    />
  )
}
