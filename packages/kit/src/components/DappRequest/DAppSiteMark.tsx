/*
 * Draws the line that tells which site is asking: its logo, its host and, for two of the levels, a
 * badge. The host comes from the origin itself, while logo and level come from the check and may
 * be missing.
 */
import { useIntl } from 'react-intl'
import { Icon, SizableText, XStack, type IconProps } from '@components/index'
import { DiscoveryIcon } from '@kit/components/DiscoveryIcon/DiscoveryIcon'
import { EHostSecurityLevel } from '@shared/enums/hostSecurityLevel'
import { urlHelpers } from '@shared/links/urlHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { HostSecurity } from '@shared/types/hostSecurity'

type Mark = Pick<IconProps, 'name' | 'color'> & { title: ETranslations }

/**
 * Partial on purpose of its lookup: Medium and Unknown have no entry, so they get no badge.
 */
const marks: Partial<Record<EHostSecurityLevel, Mark>> = {
  [EHostSecurityLevel.High]: {
    name: 'ErrorSolid',
    color: '$iconCritical',
    title: ETranslations.explore_malicious_dapp,
  },
  [EHostSecurityLevel.Security]: {
    name: 'BadgeVerifiedSolid',
    color: '$iconSuccess',
    title: ETranslations.dapp_connect_verified_site,
  },
}

/** Who asks: the whole address, since what a site is called can be made up, and a cut one passes for another. */
export function DAppSiteMark({
  origin,
  urlSecurityInfo: { level, dapp } = {},
}: {
  origin: string
  urlSecurityInfo?: Partial<HostSecurity>
}) {
  const { formatMessage } = useIntl()
  const url = urlHelpers.safeParseURL(origin)
  const mark = level && marks[level]
  // An empty logo counts as missing, too, and the site's own favicon takes its place.
  return (
    <XStack gap="$2" alignItems="center">
      <DiscoveryIcon uri={dapp?.logo || `${origin}/favicon.ico`} size="$6" borderRadius="$1.5" />
      <SizableText size="$bodyLgMedium" flexShrink={1}>
        {url?.host || origin}
      </SizableText>
      {mark && (
        <Icon name={mark.name} color={mark.color} size="$5" aria-label={formatMessage({ id: mark.title })} />
      )}
    </XStack>
  )
}
