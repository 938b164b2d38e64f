/*
 * Shows a coloured badge with a dot and a text, both chosen by connected. Callers can replace the
 * dot, the text or the badge's settings separately.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import type { StackProps } from '../primitives/createStack'
import { Stack } from '../primitives/stacks'
import { Badge } from '../status/Badge'

type NetworkStatusBadgeProps = StackProps & {
  connected: boolean
  /** In place of the dot. */
  indicator?: ReactNode
  /**
   * Replaces the translated text. An empty string counts as given, because just null and undefined
   * fall back.
   */
  label?: string
  /**
   * Both sm and md give the small badge at a height of 26, and lg gives the large one at 32.
   */
  badgeSize?: 'sm' | 'md' | 'lg'
}

const Dot = ({ connected }: { connected: boolean }) => (
  <Stack width={8} height={8} borderRadius="$full" bg="$neutral3" alignItems="center" justifyContent="center">
    <Stack width={6} height={6} borderRadius="$full" bg={connected ? '$success10' : '$critical10'} />
  </Stack>
)

/** Whether a live connection holds. */
export function NetworkStatusBadge({
  connected,
  indicator = <Dot connected={connected} />,
  label,
  badgeSize = 'md',
  ...props
}: NetworkStatusBadgeProps) {
  const intl = useIntl()
  return (
    <Badge
      badgeType={connected ? 'success' : 'critical'}
      badgeSize={badgeSize === 'lg' ? 'lg' : 'sm'}
      height={badgeSize === 'lg' ? 32 : 26}
      borderRadius="$full"
      pl="$2"
      pr="$3"
      gap="$1.5"
      cursor="default"
      {...props}
    >
      {indicator}
      <Badge.Text size="$bodySmMedium">
        {label ??
          intl.formatMessage({ id: connected ? ETranslations.perp_online : ETranslations.perp_offline })}
      </Badge.Text>
    </Badge>
  )
}
