import { ETranslations } from '@shared/locale/ETranslations'

/** What the warning of a dangerous site says. */
export const riskWarningTexts = {
  title: ETranslations.explore_malicious_dapp,
  description: ETranslations.explore_malicious_dapp_warning_description,
  continueMessage: ETranslations.explore_malicious_dapp_warning_continueMessage,
  continueLink: ETranslations.explore_malicious_dapp_warning_continueLink,
  addToWhiteListLink: ETranslations.explore_malicious_dapp_warning_addToWhiteListLink,
  sourceMessage: ETranslations.explore_malicious_dapp_warning_sourceMessage,
  fetchingDAppInfo: ETranslations.browser_fetching_dapp_info,
  dappListedBy: ETranslations.browser_dapp_listed_by,
  riskDetection: ETranslations.browser_risk_detection,
  maliciousDappWarningSourceMessage: ETranslations.explore_malicious_dapp_warning_sourceMessage,
  verifiedSite: ETranslations.dapp_connect_verified_site,
  unknown: ETranslations.browser_risk_detection_unknown,
}
