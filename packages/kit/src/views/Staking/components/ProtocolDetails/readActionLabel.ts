/*
 * Gives an action's label, whether sent as a string or an object.
 */
import type { EarnActionRecord } from '@shared/types/earnText'

export const readActionLabel = ({ text }: Pick<EarnActionRecord, 'text'>): string =>
  typeof text === 'string' ? text : text.text
