/*
 * Shows by small examples what a log method may return: a computed value, an object, a list, and a
 * list with one part held back by devOnlyData.
 */
import { BaseScene, BaseScope, devOnlyData, EScopeName, LogToLocal } from '../base'

class MathScene extends BaseScene {
  @LogToLocal() sum(first: number, second: number) {
    // Here the total itself is the record: sum(1, 2) gives 3.
    return first + second
  }

  @LogToLocal() obj(a: unknown, b: unknown) {
    return { a, b }
  }

  @LogToLocal() arr(first: unknown, second: unknown) {
    return [first, second]
  }

  @LogToLocal() logSensitiveMessage(first: unknown, second: unknown) {
    // Just the third entry goes through devOnlyData; the two arguments are recorded as given.
    return [first, second, devOnlyData('this is a sensitive message')]
  }
}

export class DemoScope extends BaseScope {
  readonly scopeName = EScopeName.demo
  readonly math = this.createScene('math', MathScene)
}
