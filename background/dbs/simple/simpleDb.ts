import { checkMayOpenSimpleDb } from './checkMayOpenSimpleDb'
import { createSimpleDb } from './createSimpleDb'

/** The background's own; screens reach it through the proxy. */
export const simpleDb = createSimpleDb({ checkMayOpen: checkMayOpenSimpleDb })
