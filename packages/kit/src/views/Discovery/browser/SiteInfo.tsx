/*
 * Shows a site's risk as an icon, and the details in a popover behind it. SiteInfo asks
 * useUrlRiskConfig once and passes the whole result to KnownOfSite, so the mark and the details
 * rest on the same answer. The words for the verdict come from describeHostSecurity, and Fact puts
 * a caption above each piece.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Icon, IconButton, Popover, SizableText, XStack, YStack } from '@components/index'
import { DAppRequestedDappList } from '@kit/components/DappRequest/DAppRequestedDappList'
import { formatDate } from '@shared/helpers/formatDate'
import { ETranslations } from '@shared/locale/ETranslations'
import type { HostSecurity } from '@shared/types/hostSecurity'
import { describeHostSecurity } from './describeHostSecurity'
import { useUrlRiskConfig } from './useUrlRiskConfig'

const Fact = ({ name, children }: { name: ETranslations; children: ReactNode }) => (
  <YStack gap="$1">
    <SizableText size="$bodyMd" color="$textSubdued">
      {useIntl().formatMessage({ id: name })}
    </SizableText>
    {children}
  </YStack>
)

/**
 * Taken from the hook's return type, so that a change there is noticed here by the compiler.
 */
type KnownOfSiteProps = Pick<ReturnType<typeof useUrlRiskConfig>, 'iconConfig' | 'hostSecurity'>

function KnownOfSite({ iconConfig: { icon, iconColor }, hostSecurity }: KnownOfSiteProps) {
  const intl = useIntl()
  // Without an answer all three are undefined, and what remains is the verdict, which then reads
  // as unknown.
  const { alert, createdAt, dapp } = hostSecurity ?? ({} satisfies Partial<HostSecurity>)
  // Without a createdAt nothing is formatted, and the line with the time of the check is left out.
  const verifiedAt = createdAt && formatDate(createdAt, { hideSeconds: true })
  // The time has one of two places: if the answer names at least one origin, it is handed to the
  // list; otherwise it gets a Fact of its own.
  return (
    <>
      <Fact name={ETranslations.browser_risk_detection}>
        <XStack alignItems="center" gap="$2">
          <Icon name={icon} color={iconColor} size="$5" />
          {describeHostSecurity(hostSecurity, intl).securityElement}
        </XStack>
        {alert && <SizableText color="$textSubdued">{alert}</SizableText>}
      </Fact>
      {dapp?.origins.length ? (
        <DAppRequestedDappList origins={dapp.origins} updatedAt={verifiedAt} />
      ) : (
        verifiedAt && (
          <Fact name={ETranslations.browser_last_verified_at}>
            <SizableText>{verifiedAt}</SizableText>
          </Fact>
        )
      )}
    </>
  )
}

/** The mark beside a site's name, and what stands behind it. */
export function SiteInfo({ url, host }: { url: string; host: string }) {
  const { formatMessage } = useIntl()
  // The check gets the full url, while the host is only displayed in the popover.
  const risk = useUrlRiskConfig(url)
  const { icon, iconColor } = risk.iconConfig
  const title = formatMessage({ id: ETranslations.browser_site_info })
  return (
    <Popover
      title={title}
      placement="bottom-start"
      renderTrigger={
        <IconButton
          icon={icon}
          iconColor={iconColor}
          iconSize="$5"
          variant="tertiary"
          title={title}
          testID="browser-bar-risk"
        />
      }
      renderContent={
        <YStack gap="$4" px="$5" pb="$5" $gtMd={{ p: '$4', pt: '$2' }} testID="site-info">
          <SizableText size="$headingMd">{host}</SizableText>
          <KnownOfSite {...risk} />
        </YStack>
      }
    />
  )
}
