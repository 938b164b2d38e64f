/** How an action of a transaction is drawn: as a row, or with all its details. */
export enum ETxActionComponentType {
  ListView = 'ListView',
  DetailView = 'DetailView',
}
