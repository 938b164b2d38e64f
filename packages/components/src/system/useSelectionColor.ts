import { readColorToken } from '../style/colorTokens'

/** For what a text field has selected. */
export const useSelectionColor = (): string | undefined => readColorToken('$bgPrimaryActive')
