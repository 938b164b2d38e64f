import type { Page } from 'playwright-core'
import { storeValue } from './storeValue'

/** As ten presses on the version do; the page has to be loaded anew. */
export const turnOnDeveloperMode = (page: Page) =>
  storeValue(page, 'g_states_v5:devSettingsPersistAtom', { enabled: true })
