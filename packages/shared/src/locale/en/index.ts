import type { ETranslations } from '../ETranslations'

const files = import.meta.glob<string>('./*.json', { eager: true, import: 'default', query: '?raw' })
const members = Object.values(files).map((text) => text.trim().slice(1, -1))

/**
 * Every text in English, which all other languages fall back to. Read in one go, since the start waits for it: to put
 * two thousand texts together from objects takes ten times as long.
 */
export const en: Record<ETranslations, string> = JSON.parse(`{${members.join()}}`)
