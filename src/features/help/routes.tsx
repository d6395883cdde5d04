import { lazyScreen } from '../../core/router/lazy-screen';

const legalPages = () => import('./documents/legal-document-page');

export const helpRoutes = {
  '/about': lazyScreen(async () => (await import('./about/about-page')).AboutPage),
  '/about/licences': lazyScreen(async () => (await import('./about/licences-page')).LicencesPage),
  '/roadmap': lazyScreen(async () => (await import('./roadmap/roadmap-page')).RoadmapPage),
  '/legal/privacy': lazyScreen(async () => (await legalPages()).PrivacyPage),
  '/legal/terms': lazyScreen(async () => (await legalPages()).TermsPage),
  '/legal/refund': lazyScreen(async () => (await legalPages()).RefundPage),
  '/help': lazyScreen(async () => (await import('./topics/help-home-page')).HelpHomePage),
  '/help/faq': lazyScreen(async () => (await import('./reference/help-faq-page')).HelpFaqPage),
  '/help/glossary': lazyScreen(
    async () => (await import('./reference/help-glossary-page')).HelpGlossaryPage,
  ),
  '/help/handbook': lazyScreen(
    async () => (await import('./reference/handbook-hub-page')).HandbookHubPage,
  ),
  '/help/whats-new': lazyScreen(async () => (await import('./news/whats-new-page')).WhatsNewPage),
  '/help/:category': lazyScreen(
    async () => (await import('./topics/help-category-page')).HelpCategoryPage,
  ),
  '/help/:category/:slug': lazyScreen(
    async () => (await import('./article/help-article-page')).HelpArticlePage,
  ),
};
