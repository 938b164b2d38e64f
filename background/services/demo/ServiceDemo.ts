import { memoize } from '@shared/helpers/memoize'
import { checkDeveloperMode } from '../../api/checkDeveloperMode'
import type { ServiceBase, ServiceOptions } from '../../api/ServiceBase'
import type { Demos } from './Demos'

type Guarded<Method> = Method extends (...args: infer Args) => infer Result
  ? (...args: Args) => Promise<Awaited<Result>>
  : never
type GuardedDemos = { readonly [Name in Exclude<keyof Demos, keyof ServiceBase>]: Guarded<Demos[Name]> }

// The proxy has every one of them.
// oxlint-disable-next-line typescript/no-unsafe-declaration-merging
export interface ServiceDemo extends GuardedDemos {}

/**
 * All of `Demos`, which the first of them loads. A site may know the way to a developers' page: without developer mode,
 * nothing happens there.
 */
// oxlint-disable-next-line typescript/no-unsafe-declaration-merging
export class ServiceDemo {
  constructor({ backgroundApi }: ServiceOptions) {
    const load = memoize(async () => new (await import('./Demos')).Demos({ backgroundApi }))
    const run = async (name: string, args: unknown[]) => {
      await checkDeveloperMode()
      const demo: unknown = Reflect.get(await load(), name)
      return typeof demo === 'function' ? demo(...args) : undefined
    }
    return new Proxy(this, {
      get: (_, name) =>
        // What has `then` is taken for a promise.
        typeof name === 'string' && name !== 'then' ? (...args: unknown[]) => run(name, args) : undefined,
    })
  }
}
