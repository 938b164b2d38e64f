import type { ModalFlowNavigatorConfig } from '@components/index'

/** The pages of one stack; `Pages` are their parameters by name. */
export type PageTable<Pages> = readonly ModalFlowNavigatorConfig<keyof Pages & string>[]
