/*
 * Shows the sources that list a site as a wrapping row of chips, under a heading and, if given,
 * the time of the last check. Each chip carries its name three ways: as a tooltip, as the label
 * for screen readers, and as text that is hidden on wide screens.
 */
import { useIntl } from 'react-intl'
import { SizableText, Tooltip, XStack, YStack } from '@components/index'
import { DiscoveryIcon } from '@kit/components/DiscoveryIcon/DiscoveryIcon'
import { ETranslations } from '@shared/locale/ETranslations'
import type { HostSecurity } from '@shared/types/hostSecurity'

/**
 * Taken from HostSecurity by index, so the chip's props follow any change to that type.
 */
type Origin = HostSecurity['dapp']['origins'][number]

/** Where there is no mouse to ask for its name, the name stands beside the logo. */
const OriginChip = ({ name, logo }: Origin) => (
  <Tooltip
    renderContent={name}
    renderTrigger={
      <XStack
        role="img"
        aria-label={name}
        alignItems="center"
        gap="$1.5"
        px="$2"
        py="$1"
        borderRadius="$2"
        bg="$bgStrong"
      >
        <DiscoveryIcon uri={logo} size="$4" borderRadius="$1" />
        <SizableText size="$bodySm" flexShrink={1} $gtMd={{ display: 'none' }}>
          {name}
        </SizableText>
      </XStack>
    }
  />
)

/** Who lists the site. */
export function DAppRequestedDappList({
  origins = [],
  updatedAt,
}: {
  /**
   * Names serve as React keys, so two entries of one name would clash.
   */
  origins?: readonly Origin[]
  updatedAt?: string
}) {
  const { formatMessage } = useIntl()
  // Stands after useIntl, since hooks must run in the same order on each render. A missing list
  // has become an empty one by default, and both draw nothing, not even the heading.
  if (origins.length === 0) return null
  return (
    <YStack gap="$2">
      <YStack>
        <SizableText size="$headingMd">
          {formatMessage({ id: ETranslations.browser_dapp_listed_by })}
        </SizableText>
        {updatedAt && (
          <SizableText size="$bodyMd" color="$textSubdued">
            {`${formatMessage({ id: ETranslations.browser_last_verified_at })}: ${updatedAt}`}
          </SizableText>
        )}
      </YStack>
      <XStack flexWrap="wrap" gap="$2">
        {origins.map((origin) => (
          <OriginChip key={origin.name} {...origin} />
        ))}
      </XStack>
    </YStack>
  )
}
