/*
 * Lists alerts as lines in one bordered card, keyed by their text, and draws nothing when there
 * are none.
 */
import { SizableText, YStack } from '@components/index'

export const AlertSection = ({ alerts = [] }: { alerts?: readonly string[] }) =>
  alerts.length > 0 && (
    <YStack p="$3.5" gap="$2" bg="$bgSubdued" borderWidth={1} borderColor="$borderSubdued" borderRadius="$3">
      {alerts.map((alert) => (
        <SizableText key={alert} size="$bodyMd" color="$textSubdued">
          {alert}
        </SizableText>
      ))}
    </YStack>
  )
