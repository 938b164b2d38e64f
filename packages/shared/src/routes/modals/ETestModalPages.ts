/**
 * Names one simple test page, which takes no params.
 */
export enum ETestModalPages {
  TestSimpleModal = 'TestSimpleModal',
}

export type TestModalParamList = {
  [ETestModalPages.TestSimpleModal]: undefined
}
