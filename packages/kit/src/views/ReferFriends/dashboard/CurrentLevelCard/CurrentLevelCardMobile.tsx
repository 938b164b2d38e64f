/*
 * Shows the member's level above the table of its commission rates, in one card whose press runs
 * the callback from the navigation hook.
 */
import { RateTable } from '../../components/RateTable'
import { useNavigateToReferralLevel } from '../../hooks/useNavigateToPages'
import { Card } from '../RewardCard'
import type { CurrentLevelCardProps } from './CurrentLevelCard'
import { LevelName } from './LevelName'

export const CurrentLevelCardMobile = ({ level }: CurrentLevelCardProps) => (
  <Card.Container onPress={useNavigateToReferralLevel()}>
    <LevelName iconSize="$10" {...level} />
    <RateTable {...level} />
  </Card.Container>
)
