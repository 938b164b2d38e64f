/*
 * Turns the answer of a host check into its level and a text to show. The level picks the message,
 * and listReporters adds the sources that agree with it; the full-page warning uses that list,
 * too. A missing answer and the level Unknown share one early return, without any names.
 */
import type { IntlShape } from 'react-intl'
import { SizableText } from '@components/index'
import { EHostSecurityLevel } from '@shared/enums/hostSecurityLevel'
import { ETranslations } from '@shared/locale/ETranslations'
import type { HostSecurity } from '@shared/types/hostSecurity'

/**
 * With Unknown left out of the keys, the compiler asks for a message for each other level, and
 * allows the lookup below only once Unknown is ruled out.
 */
const messages: Record<Exclude<EHostSecurityLevel, EHostSecurityLevel.Unknown>, ETranslations> = {
  [EHostSecurityLevel.High]: ETranslations.explore_malicious_dapp,
  [EHostSecurityLevel.Medium]: ETranslations.browser_risk_detection_suspicious,
  [EHostSecurityLevel.Security]: ETranslations.dapp_connect_verified_site,
}

/** Those who found the site to be what it counts as. */
export const listReporters = ({ checkSources, level }: HostSecurity): string =>
  checkSources
    .filter(({ riskLevel }) => riskLevel === level)
    .map(({ name }) => name)
    .join(' & ')

/** What the check found, and who says so. */
export function describeHostSecurity(hostSecurity: HostSecurity | undefined, { formatMessage }: IntlShape) {
  const level = hostSecurity?.level ?? EHostSecurityLevel.Unknown
  // A missing answer already counts as Unknown; testing for it as well lets the compiler know that
  // hostSecurity exists further down.
  if (!hostSecurity || level === EHostSecurityLevel.Unknown) {
    return {
      securityStatus: level,
      securityElement: (
        <SizableText size="$bodyMd" flex={hostSecurity ? undefined : 1}>
          {formatMessage({ id: ETranslations.browser_risk_detection_unknown })}
        </SizableText>
      ),
    }
  }
  // High with A and C at High and B at Medium gives "A & C". Medium with only A at High gives an
  // empty string, and the message stands alone.
  const provider = listReporters(hostSecurity)
  return {
    securityStatus: level,
    securityElement: (
      <SizableText size="$bodyMd" flex={1}>
        {formatMessage({ id: messages[level] })}
        {provider && (
          <SizableText size="$bodyMd" color="$textSubdued">
            {` ${formatMessage({ id: ETranslations.global_from_provider }, { provider })}`}
          </SizableText>
        )}
      </SizableText>
    ),
  }
}
