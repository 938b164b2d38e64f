import type { CoreChainScopeBase } from './CoreChainScopeBase'

const modules = import.meta.glob<CoreChainScopeBase>('./*/scope.ts', { eager: true, import: 'scope' })

/** The scope of each chain's folder, by the folder's name. */
export const coreChainApiHub: Record<string, CoreChainScopeBase> = Object.fromEntries(
  Object.entries(modules).map(([path, scope]) => [path.split('/')[1], scope]),
)
