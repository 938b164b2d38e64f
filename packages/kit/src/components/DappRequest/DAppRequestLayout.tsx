/*
 * Lays out the body of a request page: the site's mark on top, then the alerts, the heading, the
 * caller's content and the list of those who know the site. The same origin and urlSecurityInfo
 * feed the mark and the risk alert, so both speak of one check.
 */
import type { ReactNode } from 'react'
import { Page, SizableText, Stack, useSafeAreaInsets, YStack } from '@components/index'
import type { HostSecurity } from '@shared/types/hostSecurity'
import { DAppRequestedDappList } from './DAppRequestedDappList'
import { DAppRiskyAlert } from './DAppRiskyAlert'
import { DAppSiteMark } from './DAppSiteMark'
import { InsistentSiteAlert } from './InsistentSiteAlert'
import { useIsLowMark } from './useIsLowMark'

/** What a site asks, under its name, which stays in sight where there is room. */
export function DAppRequestLayout({
  title,
  subtitle,
  origin,
  urlSecurityInfo,
  children,
}: {
  title: string
  subtitle?: string
  origin: string
  /**
   * Missing until something is known of the site; the risk alert and the list then draw nothing,
   * and the mark makes do with the origin.
   */
  urlSecurityInfo?: Partial<HostSecurity>
  children: ReactNode
}) {
  const { top } = useSafeAreaInsets()
  // Its ref has to sit on the Stack around the mark, whose position follows isLow; when that is
  // false the mark scrolls away with the rest.
  const mark = useIsLowMark()
  // The inset is padding inside the Stack with the background, so content scrolling beneath a
  // sticky mark stays covered up to the screen's edge.
  return (
    <Page.Body>
      <Page.Header headerShown={false} title={title} />
      <Stack
        ref={mark.ref}
        position={mark.isLow ? 'sticky' : undefined}
        top={0}
        zIndex={1}
        pt={top}
        bg="$bgApp"
        borderBottomWidth={1}
        borderColor="$borderSubdued"
      >
        <Stack px="$5" py="$3">
          <DAppSiteMark origin={origin} urlSecurityInfo={urlSecurityInfo} />
        </Stack>
      </Stack>
      <DAppRiskyAlert origin={origin} urlSecurityInfo={urlSecurityInfo} hideSecurityAlert />
      <InsistentSiteAlert />
      <YStack px="$5" py="$5" gap="$5">
        <YStack gap="$1">
          <SizableText role="heading" size="$headingXl">
            {title}
          </SizableText>
          {subtitle && <SizableText color="$textSubdued">{subtitle}</SizableText>}
        </YStack>
        {children}
        <DAppRequestedDappList origins={urlSecurityInfo?.dapp?.origins} />
      </YStack>
    </Page.Body>
  )
}
