/*
 * Collects the components that inform the reader: alerts, progress bars, text with highlighted
 * matches and a link. `Alerts` groups the alert variants in one column, while the other entries
 * are written inline. Everything shown is fixed sample data without state.
 */
import { YStack } from '../../primitives/stacks'
import { Alert } from '../../status/Alert'
import { Progress } from '../../status/Progress'
import { Anchor } from '../../text/Anchor'
import { MatchSizeableText } from '../../text/MatchSizeableText'
import { Layout } from '../Layout'

/**
 * Four alerts name a type and the last one leaves it out, together with the icon, to show the
 * defaults. Only the first can be closed, and only the warning carries an action.
 */
const Alerts = () => (
  <YStack gap="$4">
    <Alert
      type="info"
      icon="InfoCircleOutline"
      title="Network fees are higher than usual"
      description="You can wait until they fall."
      closable
    />
    <Alert type="warning" icon="ErrorOutline" title="Back up your wallet" action={{ primary: 'Back up' }} />
    <Alert type="critical" icon="ShieldFailureSolid" title="This site is known for fraud" />
    <Alert type="success" icon="CheckRadioOutline" title="Your device is genuine" />
    <Alert title="Nothing to do" description="A plain notice." />
  </YStack>
)

/**
 * The match pairs are character offsets into "Ethereum", whose letters sit at 0 to 7: the first
 * range starts at "E" and the second at "r". They are tied to this word, so changing the text
 * means changing the pairs. The second progress bar omits `size` and sets a gap instead, for
 * comparison with the first.
 */
export default function NoticesStory() {
  return (
    <Layout
      componentName="Notices"
      getFilePath={() => 'packages/components/src/gallery/stories/Notices.tsx'}
      elements={[
        { title: 'Alert', element: Alerts },
        {
          title: 'Progress',
          element: (
            <YStack gap="$4">
              <Progress size="medium" value={40} />
              <Progress value={70} gap={4} />
            </YStack>
          ),
        },
        {
          title: 'MatchSizeableText',
          element: (
            <MatchSizeableText
              match={{
                indices: [
                  [0, 2],
                  [4, 7],
                ],
              }}
            >
              Ethereum
            </MatchSizeableText>
          ),
        },
        {
          title: 'Anchor',
          element: (
            <Anchor color="$textInteractive" href="https://example.org">
              Learn more
            </Anchor>
          ),
        },
      ]}
    />
  )
}
