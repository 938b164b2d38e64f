import { Card } from '../RewardCard'
import { useNavigateToReferralLevel } from '../useReferFriendsPages'
import type { CurrentLevelCardProps } from './CurrentLevelCard'
import { LevelName } from './LevelName'
import { RateTable } from './RateTable'

export const CurrentLevelCardMobile = ({ level }: CurrentLevelCardProps) => (
  <Card.Container onPress={useNavigateToReferralLevel()}>
    <LevelName iconSize="$10" {...level} />
    <RateTable {...level} />
  </Card.Container>
)
