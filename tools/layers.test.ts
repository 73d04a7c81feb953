/*
 * Runs the layers rule over one-line sources that pretend to stand in folders of src. The valid
 * cases cover imports downwards, within a page, from a package, from an area's routes and of types
 * alone; the invalid ones expect exactly one report with the given message.
 */
import { join } from 'node:path';
import { RuleTester } from 'eslint';
import { parser } from 'typescript-eslint';
import { describe, it } from 'vitest';
import { layers } from './layers';

// RuleTester registers its cases through these two fields, so they are set before run is called.
RuleTester.describe = describe;
RuleTester.it = it;

/**
 * The path is absolute because the rule measures it from src under the working directory. No such
 * file has to exist.
 */
const inFile = (name: string, code: string) => ({
  name: `${name}: ${code}`,
  filename: join(process.cwd(), 'src', name),
  code,
});
const error = (messageId: string, name: string, code: string) => ({
  ...inFile(name, code),
  errors: [{ messageId }],
});

// The default parser of ESLint cannot read `import type`.
new RuleTester({ languageOptions: { parser } }).run('layers', layers, {
  valid: [
    inFile('pages/tasks/list/list.page.ts', `import { due } from '@app/domain/tasks/due';`),
    inFile('pages/tasks/list/list.page.ts', `import { Row } from './row';`),
    inFile('pages/tasks/list/list.page.ts', `import { TaskCard } from '../task-card';`),
    inFile('pages/tasks/tasks.routes.ts', `const page = () => import('./list/list.page');`),
    inFile('common/dates.ts', `import type { Page } from '@app/pages/tasks/list/list.page';`),
    inFile('common/dates.ts', `import { type Credential } from '../domain/session/credential';`),
    inFile('common/dates.ts', `import moment from 'moment';`),
  ],
  invalid: [
    error(
      'upwards',
      'domain/tasks/due.ts',
      `import { Portal } from '@app/providers/portal/portal';`,
    ),
    error('upwards', 'domain/tasks/due.ts', `export * from '../../device/camera';`),
    error(
      'upwards',
      'providers/task.service.ts',
      `const page = import('@app/pages/tasks/list/list');`,
    ),
    error(
      'page',
      'pages/tasks/list/list.page.ts',
      `import { Detail } from '../detail/detail.page';`,
    ),
    error(
      'page',
      'pages/tasks/list/list.page.ts',
      `import { Row } from '@app/pages/news/list/row';`,
    ),
    error('outside', 'common/dates.ts', `import { startPortal } from '../../portal/server';`),
  ],
});
