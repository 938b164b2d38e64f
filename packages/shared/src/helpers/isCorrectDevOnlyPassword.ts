import { DEV_ONLY_PASSWORD } from '@shared/constants/buildSettings'

/** What developers prove themselves by, as it was entered. */
export type DevOnlyPassword = { $$devOnlyPassword: string }

/** Never for a build without such a password: what it guards doesn't exist there. */
export const isCorrectDevOnlyPassword = (text: string): boolean =>
  DEV_ONLY_PASSWORD !== '' && text === DEV_ONLY_PASSWORD
