export type NoParameters = Record<string, never>;

/** What a page is opened with, and what it can answer. */
export interface Contract<Parameters extends object = NoParameters, Result = never> {
  parameters: Parameters;
  result: Result;
}

/**
 * The contract of every route. Each area adds its own in `pages/AREA/AREA.routes.ts`, even before the page exists:
 *
 *     declare module '@app/providers/navigation/page-contracts' {
 *       interface PageContracts {
 *         'task-signature': Contract<{ taskData: TaskData }, TaskData>;
 *       }
 *     }
 *
 * @public The areas add to it, which nothing sees as a use.
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface PageContracts {}

export type PageName = keyof PageContracts;

/** For a union of names, the parameters that satisfy every one of them. */
export type ParametersOf<Name extends PageName> = {
  [One in Name]: (parameters: PageContracts[One]['parameters']) => void;
}[Name] extends (parameters: infer All extends object) => void
  ? All
  : never;

export type ResultOf<Name extends PageName> = PageContracts[Name]['result'];

/** The pages that require no parameter. */
export type PlainPageName = {
  [Name in PageName]: Record<never, never> extends PageContracts[Name]['parameters'] ? Name : never;
}[PageName];
