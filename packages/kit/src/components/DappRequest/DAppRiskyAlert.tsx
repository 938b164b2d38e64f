/*
 * Turns the result of a site's check into a coloured alert, with a dialog for the details where
 * there are any. The level picks one entry of a shared table, from which the alert takes its type
 * and icon and the dialog its text colours, so both always match.
 */
import { useIntl } from 'react-intl'
import { Alert, Dialog, SizableText, YStack, type AlertProps, type ColorToken } from '@components/index'
import { EHostSecurityLevel } from '@shared/enums/hostSecurityLevel'
import { ETranslations } from '@shared/locale/ETranslations'
import type { HostSecurity } from '@shared/types/hostSecurity'

type SiteLook = Pick<AlertProps, 'type' | 'icon'> & { title: ColorToken; content: ColorToken }

const unknown: SiteLook = {
  type: 'default',
  icon: 'InfoCircleSolid',
  title: '$text',
  content: '$textSubdued',
}
/**
 * A full Record, so a new level doesn't compile until it has a look here.
 */
const looks: Record<EHostSecurityLevel, SiteLook> = {
  [EHostSecurityLevel.High]: {
    type: 'critical',
    icon: 'ErrorSolid',
    title: '$textCritical',
    content: '$textCriticalStrong',
  },
  [EHostSecurityLevel.Medium]: {
    type: 'warning',
    icon: 'InfoSquareSolid',
    title: '$textCaution',
    content: '$textCautionStrong',
  },
  [EHostSecurityLevel.Security]: {
    type: 'success',
    icon: 'BadgeVerifiedSolid',
    title: '$textSuccess',
    content: '$textSubdued',
  },
  [EHostSecurityLevel.Unknown]: unknown,
}
/**
 * A missing level, or one that the table doesn't hold at run time, falls back to the neutral look
 * instead of failing on undefined.
 */
const getLook = (level: EHostSecurityLevel | undefined) => (level && looks[level]) || unknown

type Site = { urlSecurityInfo?: Partial<HostSecurity> }

/**
 * The default covers a missing urlSecurityInfo, and a missing detail leaves both texts empty.
 */
export function DAppRiskyAlertDetail({ urlSecurityInfo: { level, detail } = {} }: Site) {
  const { title, content } = getLook(level)
  return (
    <YStack gap="$2">
      <SizableText size="$bodyLgMedium" color={title}>
        {detail?.title}
      </SizableText>
      <SizableText color={content}>{detail?.content}</SizableText>
    </YStack>
  )
}

/** What is known of a site, where there is something to say. */
export function DAppRiskyAlert({
  origin,
  urlSecurityInfo,
  alertProps,
  hideSecurityAlert = false,
}: Site & { origin: string; alertProps?: AlertProps; hideSecurityAlert?: boolean }) {
  const { formatMessage } = useIntl()
  const { level, alert, detail } = urlSecurityInfo ?? {}
  // An empty alert text counts as nothing to say. A missing level isn't the same as Unknown here:
  // with an alert text it passes, and gets the neutral look.
  if (!alert || level === EHostSecurityLevel.Unknown) return null
  // For places that already show a verified site by other means; warnings still come through.
  if (hideSecurityAlert && level === EHostSecurityLevel.Security) return null
  const { type, icon } = getLook(level)
  const showDetail = () =>
    Dialog.show({
      title: origin,
      showFooter: false,
      renderContent: <DAppRiskyAlertDetail urlSecurityInfo={urlSecurityInfo} />,
    })
  // Without a detail there is no action, hence no button to an empty dialog. alertProps come last,
  // so a caller can replace anything above them, even the type and the title.
  return (
    <Alert
      fullBleed
      type={type}
      icon={icon}
      title={alert}
      action={
        detail && { primary: formatMessage({ id: ETranslations.global_details }), onPrimaryPress: showDetail }
      }
      {...alertProps}
    />
  )
}
