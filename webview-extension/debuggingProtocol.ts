/** What the browser's debugging interface takes and tells. Its package exports these types by its main file only in part. */
export type { Protocol } from '../node_modules/playwright-core/types/protocol'
