/**
 * Names a single page; its params aren't declared alongside it.
 */
export enum EModalUrlAccountRoutes {
  OpenInApp = 'OpenInApp',
}
