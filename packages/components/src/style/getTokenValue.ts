import { readSizeToken, type RadiusToken, type SpaceToken } from './sizeTokens'

/** A token's points, for sums and for what takes numbers only. */
export const getTokenValue = (token: SpaceToken | RadiusToken): number => readSizeToken(token) ?? 0
