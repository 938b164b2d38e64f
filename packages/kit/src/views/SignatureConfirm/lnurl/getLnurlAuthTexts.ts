/*
 * Chooses the wording of an LNURL login page by the action that the service names. An action that
 * is absent or not in the map gets the texts of a plain login.
 */
import { ETranslations } from '@shared/locale/ETranslations'

type AuthTexts = { allowText: ETranslations; title: ETranslations; successText: ETranslations }

const login: AuthTexts = {
  allowText: ETranslations.dapp_connect_allow_to_access_your_chain_login,
  title: ETranslations.dapp_connect_lnurl_login_request,
  successText: ETranslations.dapp_connect_login_successful,
}

/**
 * The key type admits `undefined`, so an absent action can be looked up without a check of its
 * own. A map also finds nothing for names such as "constructor", which a plain object would
 * inherit.
 */
const textsByAction = new Map<string | undefined, AuthTexts>([
  [
    'register',
    {
      allowText: ETranslations.dapp_connect_allow_to_access_your_chain_register,
      title: ETranslations.dapp_connect_lnurl_register_request,
      successText: ETranslations.dapp_connect_registration_successful,
    },
  ],
  [
    'link',
    {
      allowText: ETranslations.dapp_connect_allow_to_access_your_chain_link,
      title: ETranslations.dapp_connect_lnurl_connect_request,
      successText: ETranslations.dapp_connect_link_successful,
    },
  ],
  [
    'auth',
    {
      allowText: ETranslations.dapp_connect_allow_to_access_your_chain_auth,
      title: ETranslations.dapp_connect_lnurl_approve_request,
      successText: ETranslations.dapp_connect_authorization_successful,
    },
  ],
])

/** A service may ask for more than a login. */
export const getLnurlAuthTexts = (action?: string): AuthTexts => textsByAction.get(action) ?? login
