import { Layout } from '../Layout'

/** For whatever one tries out just now. */
export default function PlaygroundGallery() {
  return (
    <Layout
      componentName="Playground"
      getFilePath={() => 'packages/components/src/gallery/stories/Playground.tsx'}
      elements={[]}
    />
  )
}
