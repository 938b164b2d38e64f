/*
 * Shows the network badge centred in both of its states, connected and disconnected, as two
 * gallery entries.
 */
import { NetworkStatusBadge } from '../../content/NetworkStatusBadge'
import { XStack } from '../../primitives/stacks'
import { Layout } from '../Layout'

/**
 * `connected` is required, so each entry has to state which of the two it shows.
 */
const Centered = ({ connected }: { connected: boolean }) => (
  <XStack justifyContent="center">
    <NetworkStatusBadge connected={connected} />
  </XStack>
)

export default function Demo() {
  return (
    <Layout
      componentName="NetworkStatusBadge"
      getFilePath={() => 'packages/components/src/gallery/stories/NetworkStatusBadge.tsx'}
      elements={[
        { title: 'Connected', element: <Centered connected /> },
        { title: 'Disconnected', element: <Centered connected={false} /> },
      ]}
    />
  )
}
