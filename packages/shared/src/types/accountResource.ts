import type { ETranslations } from '@shared/locale/ETranslations'

/** Something that transactions use up beside coins, and that grows again by itself. */
export type AccountResource = { name: ETranslations; available: number; total: number }
