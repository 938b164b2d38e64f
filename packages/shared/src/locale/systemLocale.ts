import { platform } from '@platform/index'

export const systemLocale = {
  getSystemLocale: (): string => platform.locale.current().languages[0],
  /** A phone knows its language at once. */
  initSystemLocale: async (): Promise<void> => undefined,
}
