import { dirname, join, relative, sep } from 'node:path';
import type { Rule } from 'eslint';

/** The folders of src: each imports only from those after it. */
const LAYERS = [
  'root',
  'pages',
  'widgets',
  'components',
  'pipes',
  'providers',
  'device',
  'domain',
  'common',
  'i18n',
];

const ALIAS = '@app/';

interface Import {
  source?: { type: string; value?: unknown } | null;
  importKind?: string;
  exportKind?: string;
  specifiers?: { importKind?: string; exportKind?: string }[];
}

/** Keeps the folders of src in their order, and pages from importing each other. Types may come from anywhere. */
export const layers: Rule.RuleModule = {
  meta: {
    type: 'problem',
    schema: [],
    messages: {
      upwards:
        '{{from}} imports only from the folders below it, and {{to}} is not: see ARCHITECTURE.md.',
      page: 'A page never imports another page: open its route, or move what both need below.',
      outside: 'The app imports nothing from outside src.',
    },
  },
  create(context) {
    const sources = join(context.cwd, 'src');
    const file = relative(sources, context.filename);

    const check = (node: Rule.Node): void => {
      const { source, ...declaration } = node as unknown as Import;
      if (typeof source?.value !== 'string' || isOfTypes(declaration)) return;
      const target = targetOf(source.value, file);
      if (target === undefined) return;
      const from = file.split(sep)[0];
      const to = target.split(sep)[0];
      if (to === '..') context.report({ node, messageId: 'outside' });
      else if (LAYERS.indexOf(to) < LAYERS.indexOf(from))
        context.report({ node, messageId: 'upwards', data: { from, to } });
      else if (from === 'pages' && to === 'pages' && isForeignPage(file, target))
        context.report({ node, messageId: 'page' });
    };
    return {
      ImportDeclaration: check,
      ExportNamedDeclaration: check,
      ExportAllDeclaration: check,
      ImportExpression: check,
    };
  },
};

function isOfTypes({ importKind, exportKind, specifiers = [] }: Import): boolean {
  if (importKind === 'type' || exportKind === 'type') return true;
  const kinds = specifiers.map((specifier) => specifier.importKind ?? specifier.exportKind);
  return kinds.length > 0 && kinds.every((kind) => kind === 'type');
}

/** The imported file as seen from src; nothing for a package. */
function targetOf(source: string, file: string): string | undefined {
  if (source.startsWith(ALIAS)) return join(source.slice(ALIAS.length));
  return source.startsWith('.') ? join(dirname(file), source) : undefined;
}

/**
 * Pages stand in pages/AREA/PAGE. What stands in pages/AREA itself serves the pages of that area; it may name
 * them all, as its routes do.
 */
function isForeignPage(file: string, target: string): boolean {
  const [, area, page, ...rest] = file.split(sep);
  const [, targetArea, targetPage, ...targetRest] = target.split(sep);
  if (area !== targetArea) return true;
  return rest.length > 0 && targetRest.length > 0 && page !== targetPage;
}
