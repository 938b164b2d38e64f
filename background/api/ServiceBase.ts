import { dialogLoadingAtom } from '@background/states/atoms'
import type { BackgroundApi } from './BackgroundApi'
import { markBackgroundMethod } from './backgroundMethod'

export type ServiceOptions = { backgroundApi: BackgroundApi }

/** What is left to the caller of an operation when the service hands in the background. */
type Left<Args> = Omit<Args, 'backgroundApi'>
type Handed<Args, Result> = (
  ...args: object extends Left<Args> ? [args?: Left<Args>] : [args: Left<Args>]
) => Result

/** What every background service has: the way to the others, to the stores and to our own servers. */
export class ServiceBase {
  readonly backgroundApi: BackgroundApi

  constructor({ backgroundApi }: ServiceOptions) {
    this.backgroundApi = backgroundApi
  }

  /** `f = this.forServices(f)` makes an operation with a file of its own the service's. */
  protected forServices<Args, Result>(operation: (args: Args) => Result): Handed<Args, Result> {
    const { backgroundApi } = this
    return (...[args]) => operation({ ...args, backgroundApi } as Args)
  }

  /** The same for one that screens may call, too. */
  protected forScreens<Args, Result>(operation: (args: Args) => Result): Handed<Args, Result> {
    return markBackgroundMethod(this.forServices(operation))
  }

  /** The user sees the title, and can do nothing else until the function has ended. */
  async withDialogLoading<Result>({ title }: { title: string }, run: () => Promise<Result>): Promise<Result> {
    await dialogLoadingAtom.set(({ titles }) => ({ titles: [...titles, title] }))
    try {
      return await run()
    } finally {
      await dialogLoadingAtom.set(({ titles }) => ({
        titles: titles.toSpliced(titles.lastIndexOf(title), 1),
      }))
    }
  }
}
