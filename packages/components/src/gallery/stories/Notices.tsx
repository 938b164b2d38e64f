import { Alert } from '../../status/Alert'
import { Badge } from '../../status/Badge'
import { Empty } from '../../status/Empty'
import { LinearGradient } from '../../status/LinearGradient'
import { Progress } from '../../status/Progress'
import { XStack, YStack } from '../../primitives/stacks'
import { Anchor } from '../../text/Anchor'
import { MatchSizeableText } from '../../text/MatchSizeableText'

const badges = ['default', 'success', 'info', 'warning', 'critical'] as const

export default function NoticesStory() {
  return (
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
      <XStack gap="$2" flexWrap="wrap">
        {badges.map((type) => (
          <Badge key={type} badgeType={type}>
            {type}
          </Badge>
        ))}
        <Badge badgeType="success" badgeSize="lg">
          Large
        </Badge>
      </XStack>
      <Progress size="medium" value={40} />
      <Progress value={70} gap={4} />
      <LinearGradient height="$12" borderRadius="$3" colors={['bgPrimary', '$bgInfo']} />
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
      <Anchor color="$textInteractive" href="https://example.org">
        Learn more
      </Anchor>
      <Empty
        icon="ClockTimeHistoryOutline"
        title="No transactions yet"
        description="Your transactions will show up here"
        buttonProps={{ children: 'Receive' }}
      />
    </YStack>
  )
}
