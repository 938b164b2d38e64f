import type { ETranslations } from '../ETranslations'
import address from './address.json'
import auth from './auth.json'
import backup from './backup.json'
import browser from './browser.json'
import dapp from './dapp.json'
import earn from './earn.json'
import feedback from './feedback.json'
import form from './form.json'
import global from './global.json'
import hardware from './hardware.json'
import limit from './limit.json'
import market from './market.json'
import notifications from './notifications.json'
import onboarding from './onboarding.json'
import perp from './perp.json'
import referral from './referral.json'
import send from './send.json'
import settings from './settings.json'
import setup from './setup.json'
import swap from './swap.json'
import transaction from './transaction.json'
import transfer from './transfer.json'
import update from './update.json'
import vudad from './vudad.json'
import wallet from './wallet.json'

/** Every text in English, which all other languages fall back to. */
export const en: Record<ETranslations, string> = {
  ...address,
  ...auth,
  ...backup,
  ...browser,
  ...dapp,
  ...earn,
  ...feedback,
  ...form,
  ...global,
  ...hardware,
  ...limit,
  ...market,
  ...notifications,
  ...onboarding,
  ...perp,
  ...referral,
  ...send,
  ...settings,
  ...setup,
  ...swap,
  ...transaction,
  ...transfer,
  ...update,
  ...vudad,
  ...wallet,
}
