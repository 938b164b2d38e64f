import { RateTable } from '../../components/RateTable'
import { useNavigateToReferralLevel } from '../../hooks/useNavigateToPages'
import { Card } from '../RewardCard'
import type { CurrentLevelCardProps } from './CurrentLevelCard'
import { LevelName } from './LevelName'

/** As high as what stands beside it. */
export const CurrentLevelCardDesktop = ({ level }: CurrentLevelCardProps) => (
  <Card.Container flexGrow={1} gap="$5" p="$5" onPress={useNavigateToReferralLevel()}>
    <LevelName iconSize="$14" {...level} />
    <RateTable {...level} />
  </Card.Container>
)
